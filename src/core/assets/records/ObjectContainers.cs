namespace Orvane.Assets;

/// <summary>References to several assets. Written as a list of names in content files.</summary>
public class ObjectContainers : RootContainers
{
    private readonly ObjectContainer[] _containers = [];

    [NotSaved]
    private IDestroyable?[]? _assets;

    public int Count => _containers.Length;

    public override RootContainer[] ToArray() => _containers;

    public string[] GetAssetNames() => [.. _containers.Select(container => container.GetAssetName())];

    /// <summary>A new reference to the same asset as the entry.</summary>
    public T GetContainer<T>(int idx)
        where T : ObjectContainer, new()
    {
        var container = new T();
        container.Set(_containers[idx].GetAssetName());
        return container;
    }

    public T?[] Load<T>()
        where T : class, IDestroyable
    {
        _assets ??= new T?[_containers.Length];
        for (var i = 0; i < _assets.Length; i++)
        {
            if (!_assets[i].IsAlive())
                _assets[i] = _containers[i].Load<T>();
        }
        return (T?[])_assets;
    }
}
