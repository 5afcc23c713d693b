namespace Orvane.Engine;

/// <summary>
/// A handle whose value belongs to the running game: what a static field would be if there were only one game. Keep it in a
/// <c>static readonly</c> field. The value is made at the first use and outlives a reload of the scene.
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

    /// <summary>The value if it was made already.</summary>
    public T? Existing => (T?)Game.Current.LocalAt(_index);

    /// <summary>Forgets the value; the next use makes a new one.</summary>
    public void Clear() => Game.Current.LocalAt(_index) = null;
}

internal static class LocalIndex
{
    private static int _last = -1;

    public static int Next() => Interlocked.Increment(ref _last);
}
