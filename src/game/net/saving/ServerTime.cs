namespace Orvane;

/// <summary>
/// The one clock of everything in the game that depends on the date: the server's, carried on by the game's own real time, and until
/// the server has been heard, the device's. It stands still within a frame.
/// </summary>
public sealed class ServerTime
{
    private static readonly Local<ServerTime> Own = new(() => new ServerTime());

    private DateTime _currentTime;
    private double _receivedAt;

    public static ServerTime Instance => Own.Value;

    /// <summary>In the player's time zone.</summary>
    public static DateTime Now => Instance.CurrentTime;

    /// <summary>Whether the server has told the time yet.</summary>
    public bool IsValid => _currentTime != default;

    public DateTime CurrentTime => IsValid
        ? _currentTime.AddSeconds(Game.Current.Time.Real - _receivedAt)
        : Game.Current.Time.Date;

    /// <param name="unixTime">The moment at which the server wrote its answer.</param>
    /// <param name="duration">How long the server had worked on it, in seconds.</param>
    public void Set(long unixTime, double duration)
    {
        _currentTime = UnixTime.FromUnixTime(unixTime).AddSeconds(duration / 2);
        _receivedAt = Game.Current.Time.Real;
    }
}
