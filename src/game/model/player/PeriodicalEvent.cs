namespace Orvane;

/// <summary>Something that may happen once in 24 hours.</summary>
public sealed class PeriodicalEvent
{
    private const double IntervalDays = 1;

    private DateTime _punchedInAt = ServerTime.Now.AddDays(-IntervalDays);

    public bool IsAvailable() => (ServerTime.Now - _punchedInAt).TotalDays >= IntervalDays;

    public void PunchIn() => _punchedInAt = ServerTime.Now;
}
