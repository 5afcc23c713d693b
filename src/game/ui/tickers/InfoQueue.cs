namespace Orvane.Commons;

/// <summary>Short notices that wait to be shown over a menu screen. Anybody adds to it.</summary>
public sealed class InfoQueue : SingletonInstance<InfoQueue>
{
    public Queue<string> Text { get; } = [];
}
