namespace Tessel;

/// <summary>A component of which the scene holds one, gathered with its kind under <see cref="Services"/>.</summary>
public abstract class Service<T> : SingletonGameObject<T>
    where T : Component
{
    public static new T SharedInstance
    {
        get
        {
            var instance = SingletonGameObject<T>.SharedInstance;
            instance.Object.SetParent(Services.SharedInstance.Object);
            return instance;
        }
    }
}
