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
    private static Dictionary<string, T> Index<T>(T[] things, Func<T, string> nameOf, string complaint)
    {
        var index = new Dictionary<string, T>(things.Length);
        foreach (var thing in things)
        {
            if (!index.TryAdd(nameOf(thing), thing))
                Game.Current.Log.Error(complaint + nameOf(thing));
        }
        return index;
    }
}
