namespace Orvane.Commons;

/// <summary>Missions that were achieved and wait to be announced over a menu screen.</summary>
public sealed class MissionTickerQueue : SingletonInstance<MissionTickerQueue>
{
    public Queue<IMission> Missions { get; } = [];
}
