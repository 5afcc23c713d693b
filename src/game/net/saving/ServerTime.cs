namespace Orvane;

/// <summary>
/// The one clock of everything in the game that depends on the date: the server's as it was last heard, carried on by the device's, and
/// until then the device's own. It stands still within a frame.
/// </summary>
public sealed class ServerTime
{
    private static readonly Local<ServerTime> Own = new(() => new ServerTime());

    /// <summary>How far the server's clock is ahead of the device's.</summary>
    private TimeSpan _ahead;

    public static ServerTime Instance => Own.Value;

    /// <summary>In the player's time zone.</summary>
    public static DateTime Now => Instance.CurrentTime;

    /// <summary>Whether the server has told the time yet.</summary>
    public bool IsValid { get; private set; }

    public DateTime CurrentTime => Game.Current.Time.Date + _ahead;

    /// <param name="unixTime">The moment at which the server wrote its answer.</param>
    /// <param name="duration">How long the server had worked on it, in seconds.</param>
    public void Set(long unixTime, double duration)
    {
        _ahead = UnixTime.FromUnixTime(unixTime).AddSeconds(duration / 2) - Game.Current.Time.Date;
        IsValid = true;
    }
}
