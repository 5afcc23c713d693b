namespace Orvane;

/// <summary>
/// The clock for all date-dependent game logic: the server's last timestamp plus the real time elapsed since, so changing the
/// device's clock does not move it. Before the first timestamp it is the device's clock. It is constant within a frame.
/// </summary>
public sealed class ServerTime
{
    private static readonly Local<ServerTime> Shared = new(() => new ServerTime());

    private DateTime _timestampUtc;
    private double _receivedAt;

    public static ServerTime Instance => Shared.Value;

    /// <summary>In the player's time zone.</summary>
    public static DateTime Now => Instance.CurrentTime;

    /// <summary>
    /// The time passed since a moment. Subtracting local dates instead is an hour off across a change to or from summer time.
    /// </summary>
    public static TimeSpan Since(DateTime date) => Now.ToUniversalTime() - date.ToUniversalTime();

    /// <summary>The time left until a moment, or zero.</summary>
    public static TimeSpan Until(DateTime date) => TimeSpan.FromTicks(Math.Max(0, -Since(date).Ticks));

    /// <summary>The moment so many seconds from now.</summary>
    public static DateTime In(double seconds) => After(Now, TimeSpan.FromSeconds(seconds));

    /// <summary>
    /// The moment so much later than another. Adding to a local date is an hour off across a change to or from summer time.
    /// </summary>
    public static DateTime After(DateTime date, TimeSpan time) => (date.ToUniversalTime() + time).ToLocalTime();

    /// <summary>
    /// The given moment, or now if that is earlier: a time that was stored with a wrong date must not block anything until then.
    /// </summary>
    public static DateTime UpToNow(DateTime date) => date < Now ? date : Now;

    /// <summary>Whether the server has reported its time yet.</summary>
    public bool IsValid { get; private set; }

    public DateTime CurrentTime => IsValid ? (_timestampUtc + SinceTimestamp).ToLocalTime() : Game.Current.Time.Date;

    // Rounded, because a sum of frame times can fall just short of a whole second.
    private TimeSpan SinceTimestamp => TimeSpan.FromMilliseconds(Math.Round((Game.Current.Time.Uptime - _receivedAt) * 1000));

    /// <param name="unixTime">The time at which the server wrote its response.</param>
    /// <param name="duration">The server's processing time, in seconds.</param>
    public void Set(long unixTime, double duration)
    {
        _timestampUtc = UnixTime.Epoch.AddSeconds(unixTime).AddSeconds(duration / 2);
        _receivedAt = Game.Current.Time.Uptime;
        IsValid = true;
    }
}
