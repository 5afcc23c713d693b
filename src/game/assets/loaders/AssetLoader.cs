namespace Orvane.Assets;

/// <summary>For a game whose assets all came with the program: a request is done as soon as it is made.</summary>
public class AssetLoader : Loader
{
    private Dictionary<string, string[]>? _assetNamesByTag;

    /// <summary>What there is to load, also what has yet to be fetched.</summary>
    protected virtual Database? Database => field ??= Database.Of(Game.Current.Library);

    public override bool Contains(string assetName) => Database?.AssetHash.ContainsKey(assetName) == true;

    public override object? Load(Type type, string assetNameWithExt) =>
        Game.Current.Library.Find(AssetNames.FamilyOf(type), AssetNames.StemOf(assetNameWithExt));

    public override string[] FindAssetNames(string assetType)
    {
        _assetNamesByTag ??= Database?.Assets.GroupBy(asset => asset.tag).ToDictionary(tag => tag.Key, tag => tag.Select(asset => asset.name).ToArray());
        return _assetNamesByTag?.GetValueOrDefault(assetType) ?? [];
    }

    /// <summary>Another database has other names.</summary>
    protected void ForgetTags() => _assetNamesByTag = null;
}
