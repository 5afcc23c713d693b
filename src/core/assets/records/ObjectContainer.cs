namespace Orvane.Assets;

/// <summary>A reference to an asset by name. Written as a string in content files.</summary>
public class ObjectContainer : RootContainer
{
    private string _assetName = "";

    [NotSaved]
    private IDestroyable? _asset;

    /// <summary>Whether the game has an asset of this name.</summary>
    public bool IsEnabled => Asset.Contains(_assetName);

    public override string GetAssetName() => _assetName;

    /// <summary>Changes the name. An already loaded asset stays cached until <see cref="ClearCache"/>.</summary>
    public void Set(string assetName) => _assetName = assetName;

    /// <inheritdoc cref="Set"/>
    public void SetAssetName(string assetName) => _assetName = assetName;

    /// <inheritdoc cref="Set"/>
    public void Clear() => _assetName = "";

    public T? Load<T>()
        where T : class, IDestroyable
    {
        if (!_asset.IsAlive())
            _asset = Asset.Load<T>(_assetName);
        return (T?)_asset;
    }

    public override void ClearCache() => _asset = null;
}
