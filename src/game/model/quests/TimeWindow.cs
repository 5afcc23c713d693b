using Orvane.Nets;

namespace Orvane;

/// <summary>A period that includes both bounds. A bound that the server sends as 0 is open.</summary>
public abstract class TimeWindow
{
    private readonly DateTime _beganTime;
    private readonly DateTime _endedTime;

    protected TimeWindow() { }

    protected TimeWindow(Dictionary<string, object?> data)
    {
        _beganTime = ReadBound(data, "began_at");
        _endedTime = ReadBound(data, "ended_at");
    }

    public DateTime BeganTime => _beganTime;
    public DateTime EndedTime => _endedTime;

    public bool Enabled
    {
        get
        {
            var now = ServerTime.Now;
            return _beganTime <= now && (_endedTime == default || _endedTime >= now);
        }
    }

    /// <summary>Returns the window's next start or end, or <paramref name="value"/> if that is earlier.</summary>
    public DateTime GetNearInDuration(DateTime value)
    {
        var now = ServerTime.Now;
        var next = now < _beganTime ? _beganTime : _endedTime;
        return next < now || value < next ? value : next;
    }

    private static DateTime ReadBound(Dictionary<string, object?> data, string key) => data.Long(key) > 0 ? data.Time(key) : default;
}
