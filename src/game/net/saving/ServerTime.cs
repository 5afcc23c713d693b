namespace Orvane;

/// <summary>
/// The clock for all date-dependent game logic: the server's last reported time, advanced by the device's clock, or the device's
/// time until the server has reported one. It is constant within a frame.
/// </summary>
public sealed class ServerTime
{
    private static readonly Local<ServerTime> Shared = new(() => new ServerTime());

    /// <summary>How far the server's clock is ahead of the device's.</summary>
    private TimeSpan _ahead;

    public static ServerTime Instance => Shared.Value;

    /// <summary>In the player's time zone.</summary>
    public static DateTime Now => Instance.CurrentTime;

    /// <summary>Whether the server has reported its time yet.</summary>
    public bool IsValid { get; private set; }

    public DateTime CurrentTime => Game.Current.Time.Date + _ahead;

    /// <param name="unixTime">The time at which the server wrote its response.</param>
    /// <param name="duration">The server's processing time, in seconds.</param>
    public void Set(long unixTime, double duration)
    {
        _ahead = UnixTime.FromUnixTime(unixTime).AddSeconds(duration / 2) - Game.Current.Time.Date;
        IsValid = true;
    }
}
