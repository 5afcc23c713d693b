namespace Orvane.Netplays;

/// <summary>Times the interpolation between two records of an <see cref="INetplayStream"/>.</summary>
public sealed class StreamClock
{
    private double _receivedTime;
    private double? _servedTime;
    private double _serveInterval;

    public bool HasRecord => _servedTime is not null;

    /// <summary>From 0 when the last record arrived to 1 when the next one is due.</summary>
    public float Progress => (float)Math.Clamp((Game.Current.Time.Step - _receivedTime) / _serveInterval, 0, 1);

    /// <summary>Notes a record. The interval is at least one send period, even if two records carry the same time.</summary>
    public void Receive(double servedTime)
    {
        _receivedTime = Game.Current.Time.Step;
        _serveInterval = Math.Max(1.0 / Netplay.Client.SendRate, servedTime - (_servedTime ?? servedTime));
        _servedTime = servedTime;
    }
}
