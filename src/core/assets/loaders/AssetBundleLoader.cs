/*
 * Serves assets from downloaded bundles and holds the state that the request coroutines work on.
 * AddToRequest collects assets, Request moves them into _requests, and once a request succeeds,
 * Load finds them in the game's library, where their packages have been registered. _database and
 * _manifest are null until a request has loaded them and again after UnloadAll, so lookups handle
 * both states. Bundles leave memory through Unload, as owners are released, or through UnloadAll.
 */
using Orvane.Assets.Databases;

namespace Orvane.Assets;

/// <summary>
/// Downloads bundles from the asset server, caches them on disk and keeps the referenced ones in memory. Requests run one at a
/// time.
/// </summary>
public sealed partial class AssetBundleLoader : AssetLoader
{
    private readonly Game _game = Game.Current;
    private readonly BundleCache _cache = new(Game.Current.Data.Subfolder(Asset.AssetBundlePath));
    private readonly Dictionary<string, Package> _loadedBundles = [];
    private readonly BundleReferences _references = new();
    private readonly Queue<BundleRequest> _requests = [];
    private readonly List<Routine> _routines = [];
    private List<RequestingAsset> _requestingAssets = [];
    private Database? _database;
    private AssetBundleManifest? _manifest;
    private bool _isLoading;

    public override bool IsReady => _database is not null;
    public override bool IsLoading => _isLoading;

    protected override IEnumerable<IGrouping<string, string>> Tags =>
        (_database?.Assets ?? []).GroupBy(asset => asset.tag, asset => asset.name);

    public override void AddToRequest(string assetNameWithExt, Asset.DependencyMode dependencyMode, Type[]? dependencyTypes = null)
    {
        if (assetNameWithExt.Length == 0)
            _game.Log.Error("assetNameが空です");
        else
            _requestingAssets.Add(new RequestingAsset(assetNameWithExt, dependencyMode, dependencyTypes));
    }

    public override void Request(Action? completed, string referenceId, bool dontShowLoading, bool canUpdate)
    {
        // An empty request still goes through the queue if the database is missing, because that
        // run loads it, or if others are waiting, so that its callback does not overtake theirs.
        if (IsReady && _requestingAssets.Count == 0 && _requests.Count == 0)
        {
            base.Request(completed, referenceId, dontShowLoading, canUpdate);
            return;
        }
        _requests.Enqueue(new BundleRequest(referenceId, completed, dontShowLoading) { Assets = _requestingAssets, CanUpdate = canUpdate });
        // A new list is needed, because the queued request now holds the old one.
        _requestingAssets = [];
        RunNextRequest();
    }

    /// <summary>
    /// Runs whatever is at the head of the queue and ignores referenceId. A failed request is still
    /// there, so a new call to Request also retries it first.
    /// </summary>
    public override void Retry(string referenceId) => RunNextRequest();

    public override void Cancel()
    {
        Stop();
        _requests.Clear();
        _requestingAssets.Clear();
        HideLoading();
    }

    public override void Terminate()
    {
        Cancel();
        UnloadAll();
    }

    public override void Unload(string referenceId, bool forced)
    {
        // Release returns nothing until a batch is due, so a package can outlive its last owner.
        foreach (var bundle in _references.Release(referenceId, forced))
        {
            if (_loadedBundles.Remove(bundle, out var package))
                Unload(package);
        }
    }

    public override bool IsBuiltIn(Type type, string path) =>
        _game.Library.PackageOf(type, path) is { } package && !_loadedBundles.ContainsValue(package);

    public override bool Contains(string assetName) => _database?.AssetHash.ContainsKey(assetName) ?? base.Contains(assetName);

    public override object? Load(Type type, string assetNameWithExt)
    {
        var asset = base.Load(type, assetNameWithExt);
        if (asset is null && Contains(assetNameWithExt))
            _game.Log.Error($"AssetBundleが読み込まれていません ({assetNameWithExt})");
        return asset;
    }

    /// <summary>
    /// Checks the asset's own bundle, not those of its dependencies. Unknown names, and all names
    /// before the database is loaded, give false.
    /// </summary>
    public override bool IsLoaded(string assetNameWithExt) =>
        _database?.AssetHash.GetValueOrDefault(assetNameWithExt) is { } asset
            && (asset.Bundle.Length == 0 || _loadedBundles.ContainsKey(asset.Bundle));

    public override string[] GetDependencies(string assetNameWithExt, Func<AssetInfo, bool> filter) =>
        [.. (_database?.AssetHash.GetValueOrDefault(assetNameWithExt)?.dependencies ?? [])
            .Where(name => _database!.AssetHash.TryGetValue(name, out var asset) && filter(asset))];

    /// <summary>Destroys all assets loaded from bundles and drops the database, which the next request loads again.</summary>
    private void UnloadAll()
    {
        // Callers stop the routines first, because a running fetch still uses the database and the
        // manifest.
        foreach (var package in _loadedBundles.Values)
            Unload(package);
        _loadedBundles.Clear();
        _references.Clear();
        _database = null;
        _manifest = null;
        _isFirstRequesting = true;
        InvalidateTags();
    }

    private void Unload(Package package)
    {
        _game.Library.Remove(package);
        package.Dispose();
    }
}
