namespace Orvane.Commons;

/// <summary>Queue of completed missions to announce over a menu screen.</summary>
public sealed class MissionTickerQueue : SingletonInstance<MissionTickerQueue>
{
    public Queue<IMission> Missions { get; } = [];
}
