namespace Orvane;

/// <summary>A saved record with a single instance. After it is removed, the next access creates a new one.</summary>
public abstract class SingleData<T>(string key) : SaveData(key)
    where T : SingleData<T>, new()
{
    private static readonly Local<T> Own = new(LoadOrMake);

    public static T Instance => Own.Value;

    public override void Remove()
    {
        base.Remove();
        Own.Clear();
    }

    private static T LoadOrMake()
    {
        var made = new T();
        return Load<T>(made.key) ?? made;
    }
}
