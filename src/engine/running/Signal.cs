namespace Orvane.Engine;

/// <summary>
/// A widget's event. Templates bind handlers by name and code can add more. Handlers of destroyed components are skipped.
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

    /// <summary>Replaces all handlers with this one, or removes them all if it is null.</summary>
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
