namespace Orvane.Engine;

/// <summary>
/// The per-game replacement for a mutable static: a handle whose value belongs to the current game. Keep it in a <c>static
/// readonly</c> field. The value is created on first use and survives scene reloads.
/// </summary>
public sealed class Local<T>(Func<T> make)
    where T : class
{
    private readonly int _index = LocalIndex.Next();

    public T Value
    {
        get
        {
            if (Game.Current.LocalAt(_index) is T value)
                return value;
            value = make();
            Game.Current.LocalAt(_index) = value;
            return value;
        }
        set => Game.Current.LocalAt(_index) = value;
    }

    /// <summary>The value, or null if it has not been created yet.</summary>
    public T? Existing => (T?)Game.Current.LocalAt(_index);

    /// <summary>Discards the value; the next use creates a new one.</summary>
    public void Clear() => Game.Current.LocalAt(_index) = null;
}

internal static class LocalIndex
{
    private static int _last = -1;

    public static int Next() => Interlocked.Increment(ref _last);
}
