namespace Orvane.Commons;

/// <summary>The callbacks that a list attaches to all its icons or panels. Each is optional.</summary>
public sealed class UIEvent<T>
{
    public Action<T>? onCreate { get; init; }
    public Action<T>? onPress { get; init; }
    public Action<T>? onLongPress { get; init; }

    /// <summary>The holder without callbacks.</summary>
    public static UIEvent<T> Null { get; } = new();
}
