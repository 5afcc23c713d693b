namespace Tessel;

/// <summary>A singleton component whose object is a child of <see cref="Services"/>.</summary>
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
