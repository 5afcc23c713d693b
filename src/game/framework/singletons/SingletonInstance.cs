namespace Tessel;

/// <summary>A plain object of which the running game holds one, made at the first use. It outlives a restart of the scene.</summary>
public abstract class SingletonInstance<T>
    where T : class, new()
{
    private static readonly Local<T> Shared = new(() => new T());

    public static T SharedInstance => Shared.Value;
}
