namespace Orvane.Assets;

/// <summary>Loader for built-in assets: every request completes immediately.</summary>
public class AssetLoader : Loader
{
    private Dictionary<string, string[]>? _assetNamesByTag;

    /// <summary>All asset names, grouped by tag.</summary>
    protected virtual IEnumerable<IGrouping<string, string>> Tags =>
        AssetNames.All(Game.Current.Library).GroupBy(asset => asset.Tag, asset => asset.Name);

    public override bool Contains(string assetName) => AssetNames.PathsOf(Game.Current.Library, assetName).Any();

    public override object? Load(Type type, string assetNameWithExt) =>
        Game.Current.Library.Find(AssetNames.FamilyOf(type), AssetNames.StemOf(assetNameWithExt));

    public override string[] FindAssetNames(string assetType) =>
        (_assetNamesByTag ??= Tags.ToDictionary(tag => tag.Key, tag => tag.ToArray())).GetValueOrDefault(assetType) ?? [];

    /// <summary>Call this when the set of available assets changes.</summary>
    protected void InvalidateTags() => _assetNamesByTag = null;
}
