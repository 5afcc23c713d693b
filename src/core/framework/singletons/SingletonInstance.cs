namespace Tessel;

/// <summary>A plain object with one instance per game, created on first use. It survives scene reloads.</summary>
public abstract class SingletonInstance<T>
    where T : class, new()
{
    private static readonly Local<T> Shared = new(() => new T());

    public static T SharedInstance => Shared.Value;
}
