namespace Orvane.Engine;

/// <summary>
/// What a widget raises when something happened to it. Templates bind handlers to it by name, code adds its own. Those of components
/// that are gone hear nothing any more.
/// </summary>
public sealed class Signal
{
    private Action[] _handlers = [];

    public int Count => _handlers.Length;

    public void Add(Action handler) => _handlers = [.. _handlers, handler];

    public void Remove(Action handler)
    {
        var index = Array.IndexOf(_handlers, handler);
        if (index >= 0)
            _handlers = [.. _handlers[..index], .. _handlers[(index + 1)..]];
    }

    /// <summary>Makes this the one and only handler; none leaves the signal without any.</summary>
    public void Set(Action? handler) => _handlers = handler is null ? [] : [handler];

    public void Invoke()
    {
        foreach (var handler in _handlers)
        {
            if (handler.IsAlive())
                handler();
        }
    }
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    private Action<T>[] _handlers = [];

    public int Count => _handlers.Length;

    public void Add(Action<T> handler) => _handlers = [.. _handlers, handler];

    public void Remove(Action<T> handler)
    {
        var index = Array.IndexOf(_handlers, handler);
        if (index >= 0)
            _handlers = [.. _handlers[..index], .. _handlers[(index + 1)..]];
    }

    /// <inheritdoc cref="Signal.Set"/>
    public void Set(Action<T>? handler) => _handlers = handler is null ? [] : [handler];

    public void Invoke(T value)
    {
        foreach (var handler in _handlers)
        {
            if (handler.IsAlive())
                handler(value);
        }
    }
}
