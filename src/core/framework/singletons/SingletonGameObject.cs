namespace Tessel;

/// <summary>
/// A component with one instance per scene. First use finds it or creates it on a new object. It is destroyed with the scene.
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
