namespace Orvane.Assets;

/// <summary>Base class of asset loaders. The default implementations suit built-in assets.</summary>
public abstract class Loader : IDisposable
{
    /// <summary>Called once, when the current or next request completes.</summary>
    private readonly HashSet<Action> _completedHanders = [];

    /// <summary>The number of bundles that the current request has to download.</summary>
    public int LoadingCount { get; protected set; }

    /// <summary>The number of bundles that the current request has downloaded so far.</summary>
    public int LoadedCount { get; protected set; }

    /// <summary>Whether the asset database has been loaded.</summary>
    public virtual bool IsReady => true;
    public virtual bool IsLoading => false;

    public void AddCompletedHandler(Action action) => _completedHanders.Add(action);

    public void RemoveCompletedHandler(Action action) => _completedHanders.Remove(action);

    /// <summary>Runs the completion handlers. Handlers added meanwhile wait for the next request.</summary>
    public void NotifyCompleted()
    {
        var handlers = _completedHanders.ToArray();
        _completedHanders.Clear();
        foreach (var handler in handlers)
            handler();
    }

    /// <param name="dependencyTypes">Restricts the request, including the named asset itself, to these types.</param>
    public virtual void AddToRequest(string assetNameWithExt, Asset.DependencyMode dependencyMode, Type[]? dependencyTypes = null) { }

    /// <summary>Fetches the added assets for the owner <paramref name="referenceId"/>. Requests run one at a time.</summary>
    public virtual void Request(Action? completed, string referenceId, bool dontShowLoading, bool canUpdate)
    {
        completed?.Invoke();
        NotifyCompleted();
    }

    /// <summary>Cancels all requests.</summary>
    public virtual void Cancel() { }

    /// <summary>Retries the failed request, then continues with the queue.</summary>
    public virtual void Retry(string referenceId) { }

    public virtual void Unload(string referenceId, bool forced) { }

    /// <summary>Cancels all requests and unloads all assets.</summary>
    public virtual void Terminate() { }

    public abstract bool Contains(string assetName);

    /// <summary>Whether the asset ships with the program and can be used without a request.</summary>
    public virtual bool IsBuiltIn(Type type, string path) => Game.Current.Library.Has(type, path);

    public abstract object? Load(Type type, string assetNameWithExt);

    public virtual bool IsLoaded(string assetNameWithExt) => true;

    public abstract string[] FindAssetNames(string assetType);

    /// <summary>The asset's direct dependencies that match the filter.</summary>
    public virtual string[] GetDependencies(string assetNameWithExt, Func<Databases.AssetInfo, bool> filter) => [];

    public void Dispose()
    {
        Terminate();
        GC.SuppressFinalize(this);
    }
}
