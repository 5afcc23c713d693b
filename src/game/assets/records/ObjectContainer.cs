namespace Orvane.Assets;

/// <summary>Refers to one asset by its name. Content writes it as the name.</summary>
public class ObjectContainer : RootContainer
{
    private string _assetName = "";

    [NotSaved]
    private IMortal? _asset;

    /// <summary>Whether the game has an asset of this name.</summary>
    public bool IsEnabled => Asset.Contains(_assetName);

    public override string GetAssetName() => _assetName;

    /// <summary>Changes the name; an asset that was loaded stays until the cache is cleared.</summary>
    public void Set(string assetName) => _assetName = assetName;

    /// <inheritdoc cref="Set"/>
    public void SetAssetName(string assetName) => _assetName = assetName;

    /// <inheritdoc cref="Set"/>
    public void Clear() => _assetName = "";

    public T? Load<T>()
        where T : class, IMortal
    {
        if (!_asset.IsAlive())
            _asset = Asset.Load<T>(_assetName);
        return (T?)_asset;
    }

    public override void ClearCache() => _asset = null;
}
