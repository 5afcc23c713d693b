using Orvane.Assets.Databases;

namespace Orvane.Assets;

/// <summary>Index of all loadable assets and of the bundles that contain them.</summary>
public sealed class Database : DataAsset
{
    private readonly AssetInfo[] _assets = [];
    private readonly AssetBundleInfo[] _assetBundles = [];

    [NotSaved]
    private Dictionary<string, AssetInfo>? _assetHash;

    [NotSaved]
    private Dictionary<string, AssetBundleInfo>? _assetBundleHash;

    public IReadOnlyList<AssetInfo> Assets => _assets;
    public IReadOnlyList<AssetBundleInfo> AssetBundles => _assetBundles;

    public IReadOnlyDictionary<string, AssetInfo> AssetHash =>
        _assetHash ??= Index(_assets, asset => asset.name, "Assetが重複しています。");

    public IReadOnlyDictionary<string, AssetBundleInfo> AssetBundleHash =>
        _assetBundleHash ??= Index(_assetBundles, bundle => bundle.Bundle, "Bundleが重複しています。");

    /// <summary>The bundle that contains the database.</summary>
    public static string GetBundle() => "database";

    /// <summary>The database's name inside its bundle.</summary>
    public static string GetResourcePath() => "AssetDatabase";

    /// <summary>Logs duplicate names and keeps the first entry.</summary>
    private static Dictionary<string, T> Index<T>(T[] items, Func<T, string> nameOf, string duplicateMessage)
    {
        var index = new Dictionary<string, T>(items.Length);
        foreach (var item in items)
        {
            if (!index.TryAdd(nameOf(item), item))
                Game.Current.Log.Error(duplicateMessage + nameOf(item));
        }
        return index;
    }
}
