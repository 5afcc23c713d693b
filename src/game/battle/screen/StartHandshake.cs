namespace Orvane.Battles;

/// <summary>Guards the waits at the start of a battle, so that no player waits forever for a peer.</summary>
/// <param name="masterId">The player who started the battle, or 0 in a solo battle.</param>
internal sealed class StartHandshake(int masterId)
{
    /// <summary>Seconds that the whole handshake of a room may take.</summary>
    private const double Timeout = 30;

    private readonly double _deadline = Game.Current.Time.Real + Timeout;
    private bool _hasTimedOut;

    /// <summary>Whether time ran out, the connection was lost or the master has left.</summary>
    public bool HasFailed => _hasTimedOut || masterId != 0 && Netplay.Client.Room?.Master?.Id != masterId;

    /// <summary>Waits until the condition holds or the handshake has failed.</summary>
    public Wait Until(Func<bool> condition) => Wait.Until(() =>
    {
        if (HasFailed || condition())
            return true;
        return _hasTimedOut = Netplay.Client.IsConnected && Game.Current.Time.Real > _deadline;
    });
}
