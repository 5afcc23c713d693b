/*
 * Runs the queued requests as coroutines: RunNextRequest starts the one at the head, and
 * RunRequest settles the asset version, loads the manifest and database if they are missing, plans
 * the bundles and fetches them side by side. A request leaves the queue only in Succeed or Cancel,
 * so after Fail it is still there to be peeked again. RunRequest polls _connecting to learn when
 * its FetchBundle routines are done. _manifest must be set before Connect is called, because it
 * supplies the hashes.
 */
using Orvane.Assets.Databases;
using Orvane.Utils;

namespace Orvane.Assets;

public sealed partial class AssetBundleLoader
{
    private const int MaxConnection = 10;
    private const int MinRequestingCountWhenShowProgress = 7;

    /// <summary>The number of bundles being fetched.</summary>
    private int _connecting;

    /// <summary>True until a request succeeds. Until then, every request also fetches the preload bundles.</summary>
    private bool _isFirstRequesting = true;
    /// <summary>
    /// Failures reported through onError since the last success. The handler gets the value before
    /// the increment, so 0 for the first failure and 1 for the second; IO errors are not counted.
    /// </summary>
    private int _retryCount;
    /// <summary>
    /// Popups opened by ShowLoading and not yet completed. A first request can open two, one for
    /// the database and one for the bundles, and HideLoading must complete each.
    /// </summary>
    private int _overlays;

    private void RunNextRequest()
    {
        if (!_isLoading && _requests.TryPeek(out var request))
            Start(RunRequest(request));
    }

    private IEnumerator<Wait> RunRequest(BundleRequest request)
    {
        // While nothing is loaded, a new version can be adopted without a restart.
        if (!IsReady)
            Asset.Version = AssetData.Instance.AssetVersion is { Length: > 0 } announced ? announced : Asset.Config.Version;
        if (request.CanUpdate && Asset.CanUpdate())
        {
            SwitchToNewVersion();
            yield break;
        }

        _isLoading = true;
        LoadedCount = LoadingCount = 0;
        Performance.Instance?.WasteEnergy(this);
        if (!IsReady)
        {
            ShowLoading(request, new LoadingPopupParameter());
            yield return Wait.For(LoadDatabase(request));
        }
        else if (request.HasFailed)
        {
            // The server may have replaced the bundles that the manifest in use describes. Then no retry could succeed.
            ShowLoading(request, new LoadingPopupParameter());
            var list = ConnectToManifest();
            yield return Wait.For(list.Connect());
            if (Read<AssetBundleManifest>(list, nameof(AssetBundleManifest)) is { } current && !current.HasSameBundles(_manifest!))
            {
                SwitchToNewVersion();
                yield break;
            }
        }

        var bundles = PlanBundles(request);
        if (bundles.Count > 0)
            ShowLoading(request, DescribeProgress());
        // With 25 bundles, this waits a frame before indexes 9 and 19, and longer whenever ten
        // fetches are still running.
        foreach (var (index, (bundle, isUsed)) in bundles.Index())
        {
            // Starting too many in one frame would stall it.
            if (index % MaxConnection == MaxConnection - 1)
                yield return Wait.Frame;
            while (_connecting == MaxConnection)
                yield return Wait.Frame;
            Start(FetchBundle(request, bundle, isUsed));
        }
        // Succeed must not run before the last fetch has registered its package. If a fetch fails,
        // Fail stops this routine, so the line after the loop is not reached.
        while (_connecting > 0)
            yield return Wait.Frame;
        Succeed(request);
    }

    /// <summary>Drops all requests and tells the game to restart with the new version.</summary>
    private void SwitchToNewVersion()
    {
        var isMajor = Asset.IsDifferentMajorVersion();
        Asset.Version = AssetData.Instance.AssetVersion;
        Cancel();
        LoadingPopupController.Complete(GetType(), forced: true);
        Asset.onUpdateVersion?.Invoke(isMajor);
    }

    private IEnumerator<Wait> LoadDatabase(BundleRequest request)
    {
        var list = ConnectToManifest();
        yield return Wait.For(list.Connect());
        _manifest = Read<AssetBundleManifest>(list, nameof(AssetBundleManifest));
        if (_manifest is null)
        {
            Fail(request, list);
            yield break;
        }

        var database = Connect(Database.GetBundle());
        yield return Wait.For(database.Connect());
        _database = Read<Database>(database, Database.GetResourcePath());
        InvalidateTags();
        // Bundle names are used as file names, so they must not contain paths.
        if (_database?.Assets.Select(asset => asset.Bundle).Where(bundle => bundle.Length > 0).Concat(_manifest.Bundles)
            .All(Folder.IsPlainName) != true)
            Fail(request, database);
        else
            _cache.KeepOnly(_manifest.Bundles.Select(bundle => (bundle, VersionOf(bundle))));
    }

    /// <summary>Reads the single table of a bundle and disposes the bundle.</summary>
    private T? Read<T>(Connection connection, string name)
        where T : DataAsset
    {
        using var package = connection.Package;
        if (package?.Read($"settings/{name}.json") is not { } data)
            return null;
        try
        {
            return (T)RecordReader.Create(_game.Library.TypeRegistry, nameof(DataAsset), data, name);
        }
        catch (Exception error) when (error is FormatException or System.Text.Json.JsonException)
        {
            _game.Log.Warning($"Cannot read {name}: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Returns the bundles to fetch for a request, each with whether it must also be loaded. Adds a reference to those already in
    /// memory.
    /// </summary>
    private OrderedDictionary<string, bool> PlanBundles(BundleRequest request)
    {
        var walk = new DependencyWalk(_database!);
        foreach (var asset in request.Assets)
            walk.Add(asset);

        var bundles = new OrderedDictionary<string, bool>();
        foreach (var bundle in WithDependencies(walk.Assets.Select(asset => asset.Bundle).Where(bundle => bundle.Length > 0)))
        {
            if (_loadedBundles.ContainsKey(bundle))
                AddReference(request.ReferenceId, bundle);
            else
                bundles.Add(bundle, true);
        }
        // Preload bundles that stay in memory are planned even if they are cached. Others are
        // planned only if the cache lacks them, and are then stored on disk and disposed. TryAdd
        // keeps the true of a bundle that the request itself needs.
        if (_isFirstRequesting)
        {
            foreach (var bundle in WithDependencies(
                _database!.AssetBundles.Where(bundle => bundle.IsPreload).Select(bundle => bundle.Bundle)))
            {
                if (IsOnmemory(bundle) || !_cache.Has(bundle, VersionOf(bundle)))
                    bundles.TryAdd(bundle, IsOnmemory(bundle));
            }
        }
        // Cached bundles are opened but not counted, in line with LoadedCount. If 3 of 10 planned
        // bundles are cached, this is 7, just enough for the progress display.
        LoadingCount = bundles.Keys.Count(bundle => !_cache.Has(bundle, VersionOf(bundle)));
        return bundles;
    }

    /// <summary>
    /// The manifest lists indirect dependencies too, so one level is enough. Distinct matters
    /// because PlanBundles would throw on adding the same bundle twice. If a and b both need c, the
    /// result is a, c, b.
    /// </summary>
    private IEnumerable<string> WithDependencies(IEnumerable<string> bundles) =>
        bundles.SelectMany(bundle => _manifest!.DependenciesOf(bundle).Prepend(bundle)).Distinct();

    private IEnumerator<Wait> FetchBundle(BundleRequest request, string bundle, bool isUsed)
    {
        var connection = Connect(bundle);
        // Asked before connecting, because a download puts the bundle in the cache and the answer
        // would become false.
        var willLoad = connection.WillLoad;
        _connecting++;
        yield return Wait.For(connection.Connect());
        _connecting--;
        if (connection.Package is not { } package)
        {
            Fail(request, connection);
            yield break;
        }
        if (willLoad)
            LoadedCount++;
        if (!isUsed)
        {
            package.Dispose();
            yield break;
        }
        _loadedBundles.Add(bundle, package);
        _game.Library.Add(package);
        AddReference(request.ReferenceId, bundle);
    }

    /// <summary>
    /// On-memory bundles get no owner, so Release never returns them and only UnloadAll removes
    /// them.
    /// </summary>
    private void AddReference(string referenceId, string bundle)
    {
        if (!IsOnmemory(bundle))
            _references.AddReferenceCount(referenceId, bundle);
    }

    private bool IsOnmemory(string bundle) => _database!.AssetBundleHash.GetValueOrDefault(bundle)?.IsOnmemory == true;

    /// <summary>A bundle's cache key: its hash, or the asset version if it has no hash.</summary>
    private string VersionOf(string bundle) => _manifest!.HashOf(bundle) is { Length: > 0 } hash ? hash : Asset.Version;

    /// <summary>
    /// Each file of a split bundle has its own checksum, and the joined result is checked against
    /// the hash: three checksums for bundle ui give ui.0, ui.1 and ui.2. The database's own bundle
    /// is fetched as one file, since the split information is not loaded yet.
    /// </summary>
    private Connection Connect(string bundle)
    {
        var info = _database?.AssetBundleHash.GetValueOrDefault(bundle);
        var hash = _manifest!.HashOf(bundle);
        Connection.Part[] parts = info is { IsDevided: true }
            ? [.. info.Crcs.Select((crc, index) => new Connection.Part(GetUrl(info.GetDevidedFileName(index), hash), crc))]
            : [new Connection.Part(GetUrl(bundle, hash), hash)];
        return new Connection(_cache, bundle, VersionOf(bundle), parts) { Checksum = hash };
    }

    /// <summary>
    /// Without a cache, the manifest is downloaded each time, which is how a retry can notice
    /// changed bundles. The empty version is unused, since it only serves as a cache key.
    /// </summary>
    private static Connection ConnectToManifest() =>
        new(null, AssetBundleManifest.Bundle, "", new Connection.Part(GetManifestUrl()));

    private static string GetManifestUrl() => $"{GetBaseUrl()}/{AssetBundleManifest.Bundle}?v={Asset.Version}";

    private static string GetUrl(string file, string crc) => $"{GetBaseUrl()}/{file}?crc={crc}";

    private static string GetBaseUrl() => new PathCombine(Asset.Config.server)
        .Append(Asset.Config.path).Append(Config.GetVersionDir(Asset.Version)).Append(AssetBundleManifest.Bundle).ToString();

    /// <summary>
    /// The queue and the loading state are settled before the callbacks run, because a callback may
    /// call Request, which would otherwise peek the finished request again. The queue continues
    /// even if a callback throws.
    /// </summary>
    private void Succeed(BundleRequest request)
    {
        _requests.Dequeue();
        _isFirstRequesting = false;
        _retryCount = 0;
        EndLoading();
        HideLoading();
        try
        {
            base.Request(request.Completed, request.ReferenceId, request.DontShowLoading, request.CanUpdate);
        }
        finally
        {
            RunNextRequest();
        }
    }

    /// <summary>Reports a failure. The request stays at the head of the queue so that the player can retry it.</summary>
    private void Fail(BundleRequest request, Connection connection)
    {
        (request.CanUpdate, request.HasFailed) = (false, true);
        // Also ends the RunRequest that waits for this routine, so it cannot go on to Succeed.
        Stop();
        // Before the first success, the database itself may be what failed, so everything is
        // dropped and the retry loads it afresh. Later, bundles fetched so far stay loaded, and
        // the retry only adds references to them.
        if (_isFirstRequesting)
            UnloadAll();
        _overlays = 0;
        LoadingPopupController.Complete(GetType(), forced: true);
        if (connection.HasIOError)
            Asset.onIOError?.Invoke();
        else
            Asset.onError?.Invoke(request.ReferenceId, _retryCount++);
    }

    private void Stop()
    {
        foreach (var routine in _routines.ToArray())
            routine.Stop();
        _routines.Clear();
        // Stopped fetches do not reach their own decrement.
        _connecting = 0;
        EndLoading();
    }

    private void EndLoading()
    {
        _isLoading = false;
        Performance.Instance?.RestituteEnergy(this);
    }

    private void Start(IEnumerator<Wait> routine)
    {
        _routines.RemoveAll(other => other.IsOver);
        _routines.Add(_game.Routines.Start(routine));
    }

    /// <summary>
    /// With 6 downloads the popup gets no counts, with 7 it does. onProgress reads LoadedCount at
    /// call time, so the popup follows the fetches.
    /// </summary>
    private LoadingPopupParameter DescribeProgress() => LoadingCount < MinRequestingCountWhenShowProgress ? new() : new()
    {
        loadingType = LoadingPopupParameter.UseFirstLoading ? LoadingType.First : LoadingType.Progress,
        maxCount = LoadingCount,
        onProgress = () => LoadedCount,
    };

    private void ShowLoading(BundleRequest request, LoadingPopupParameter parameter)
    {
        if (request.DontShowLoading)
            return;
        LoadingPopupController.Create(GetType(), parameter);
        _overlays++;
    }

    private void HideLoading()
    {
        for (; _overlays > 0; _overlays--)
            LoadingPopupController.Complete(GetType());
    }
}
