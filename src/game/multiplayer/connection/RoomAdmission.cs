using System.Security.Cryptography;
using System.Text;
using Orvane.Rooms;

namespace Orvane;

/// <summary>
/// The password check of a private room. A joining player sends its attempt to the master only, and the master turns away a player
/// whose attempt is wrong or does not arrive in time. The password itself never leaves the host.
/// </summary>
public sealed class RoomAdmission : Component
{
    /// <summary>Seconds that the host waits for a joining player's attempt.</summary>
    public const double Timeout = 5;

    private readonly HashSet<RoomPlayer> _admitted = [];

    /// <summary>The players who have not used their one attempt yet.</summary>
    private readonly HashSet<RoomPlayer> _waiting = [];
    private string? _required;
    private string? _offered;

    /// <summary>On the host of a private room, false for a player who has not given the password. Such a player is not ready.</summary>
    public bool IsAdmitted(RoomPlayer player) => _required is null || player == Netplay.Client.Me || _admitted.Contains(player);

    /// <summary>Tells a player to leave and has the service remove it, whether or not it reacts. For the master only.</summary>
    public static void TurnAway(RoomPlayer player)
    {
        NetplayMessageManager.Instance.ServePropertyTo(player, MessageKey.Kick);
        Netplay.Client.RemovePlayer(player);
    }

    /// <summary>Call before creating a room, with null if it has no password.</summary>
    internal void Require(string? password) => (_required, _offered) = (password, null);

    /// <summary>Call before joining a room.</summary>
    internal void Offer(string password) => (_required, _offered) = (null, password);

    internal void OnJoinedRoom()
    {
        _admitted.Clear();
        _waiting.Clear();
        if (_offered is not null && RoomProperty.IsPrivateRoom(Netplay.Client.Room!.Properties))
            NetplayMessageManager.Instance.ServePropertyTo(Audience.Master, MessageKey.PasswordAttempt, _offered);
    }

    protected override void OnCreated()
    {
        Netplay.Client.PlayerEntered += OnPlayerEntered;
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.PasswordAttempt, Object, (values, sender) => OnAttempt((string)values[0]!, sender));
    }

    private void OnPlayerEntered(RoomPlayer player)
    {
        if (_required is null)
            return;
        _waiting.Add(player);
        Call(() => Reject(player), Timeout, Clock.Real);
    }

    private void Reject(RoomPlayer player)
    {
        if (_waiting.Remove(player) && player.IsActive)
            TurnAway(player);
    }

    /// <summary>
    /// A Japanese keyboard writes full-width spaces, which count as ordinary ones. They are sent as typed, because hosts with an earlier
    /// version compare them exactly.
    /// </summary>
    private static byte[] ToBytes(string password) => Encoding.UTF8.GetBytes(password.Replace('\u3000', ' '));

    private void OnAttempt(string attempt, RoomPlayer sender)
    {
        var isRight = CryptographicOperations.FixedTimeEquals(ToBytes(attempt), ToBytes(_required ?? ""));
        if (!isRight)
            Reject(sender);
        else if (_waiting.Remove(sender))
            _admitted.Add(sender);
    }
}
