namespace Orvane.Commons;

/// <summary>Queue of short notices to show over a menu screen.</summary>
public sealed class InfoQueue : SingletonInstance<InfoQueue>
{
    public Queue<string> Text { get; } = [];
}
