using Orvane.Nets;

namespace Orvane;

/// <summary>An action that is available once every 24 hours.</summary>
public sealed class PeriodicalEvent
{
    private const double IntervalDays = 1;

    private DateTime _punchedInAt = ServerTime.Now.AddDays(-IntervalDays);

    public bool IsAvailable() => ServerTime.Since(_punchedInAt).TotalDays >= IntervalDays;

    public void PunchIn() => _punchedInAt = ServerTime.Now;

    public Dictionary<string, object> Serialize() => new() { ["punchedInAt"] = _punchedInAt.ToFileTime() };

    public void Deserialize(Dictionary<string, object?> data) => _punchedInAt = DateTime.FromFileTime(data.Long("punchedInAt"));
}
