namespace Orvane.Assets;

/// <summary>For a game whose assets all came with the program: a request is done as soon as it is made.</summary>
public class AssetLoader : Loader
{
    private Dictionary<string, string[]>? _assetNamesByTag;

    /// <summary>The names of all that there is to load, by what they have in common.</summary>
    protected virtual IEnumerable<IGrouping<string, string>> Tags =>
        AssetNames.All(Game.Current.Library).GroupBy(asset => asset.Tag, asset => asset.Name);

    public override bool Contains(string assetName) => AssetNames.PathsOf(Game.Current.Library, assetName).Any();

    public override object? Load(Type type, string assetNameWithExt) =>
        Game.Current.Library.Find(AssetNames.FamilyOf(type), AssetNames.StemOf(assetNameWithExt));

    public override string[] FindAssetNames(string assetType) =>
        (_assetNamesByTag ??= Tags.ToDictionary(tag => tag.Key, tag => tag.ToArray())).GetValueOrDefault(assetType) ?? [];

    /// <summary>To be called when there is something else to load than before.</summary>
    protected void ForgetTags() => _assetNamesByTag = null;
}
