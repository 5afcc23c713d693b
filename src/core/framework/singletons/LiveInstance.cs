namespace Tessel;

/// <summary>
/// A per-game reference to a singleton component that becomes null once it is destroyed. Keep it in a <c>static readonly</c>
/// field.
/// </summary>
public sealed class LiveInstance<T>
    where T : class, IDestroyable
{
    private readonly Local<Holder> _holder = new(() => new Holder());

    public T? Value
    {
        get => _holder.Value.Instance is { IsDestroyed: false } instance ? instance : null;
        set => _holder.Value.Instance = value;
    }

    private sealed class Holder
    {
        public T? Instance { get; set; }
    }
}
