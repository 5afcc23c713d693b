namespace Tessel;

/// <summary>
/// A component of which the scene holds one. The first use finds it, or makes it on an object of its own. It goes with the scene.
/// </summary>
public abstract class SingletonGameObject<T> : Component
    where T : Component
{
    private static readonly Local<T> Shared = new(() =>
        Game.Current.Scene.Find<T>() ?? new GameObject(typeof(T).Name).Add<T>());

    public static T SharedInstance
    {
        get
        {
            if (Shared.Existing is { IsDestroyed: true })
                Shared.Clear();
            return Shared.Value;
        }
    }
}
