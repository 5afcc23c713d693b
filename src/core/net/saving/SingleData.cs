namespace Orvane;

/// <summary>A saved record with a single instance. After it is removed, the next access creates a new one.</summary>
public abstract class SingleData<T>(string key) : SaveData(key)
    where T : SingleData<T>, new()
{
    private static readonly Local<T> Shared = new(LoadOrCreate);

    public static T Instance => Shared.Value;

    public override void Remove()
    {
        base.Remove();
        Shared.Clear();
    }

    private static T LoadOrCreate()
    {
        var created = new T();
        return Load<T>(created.key) ?? created;
    }
}
