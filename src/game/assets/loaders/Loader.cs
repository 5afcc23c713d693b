namespace Orvane.Assets;

/// <summary>A way of getting assets. What it does not override suits assets that are simply there.</summary>
public abstract class Loader : IDisposable
{
    /// <summary>Run when the request that is under way, or else the next one, is done.</summary>
    private readonly HashSet<Action> _completedHanders = [];

    /// <summary>How many bundles the request under way has to download, and how many of them have come.</summary>
    public int LoadingCount { get; protected set; }

    /// <inheritdoc cref="LoadingCount"/>
    public int LoadedCount { get; protected set; }

    /// <summary>Whether it is known what there is to load.</summary>
    public virtual bool IsReady => true;
    public virtual bool IsLoading => false;

    public void AddCompletedHandler(Action action) => _completedHanders.Add(action);

    public void RemoveCompletedHandler(Action action) => _completedHanders.Remove(action);

    /// <summary>The handlers may add others, for the next request.</summary>
    public void NotifyCompleted()
    {
        var handlers = _completedHanders.ToArray();
        _completedHanders.Clear();
        foreach (var handler in handlers)
            handler();
    }

    /// <param name="dependencyTypes">Takes only assets of these classes, be it the named one or what it refers to.</param>
    public virtual void AddToRequest(string assetNameWithExt, Asset.DependencyMode dependencyMode, Type[]? dependencyTypes = null) { }

    /// <summary>Fetches what was added, for whoever the reference names. Requests are carried out one after another.</summary>
    public virtual void Request(Action? completed, string referenceId, bool dontShowLoading, bool canUpdate)
    {
        completed?.Invoke();
        NotifyCompleted();
    }

    /// <summary>Forgets all requests.</summary>
    public virtual void Cancel() { }

    /// <summary>Carries out the request that failed, and those behind it.</summary>
    public virtual void Retry(string referenceId) { }

    public virtual void Unload(string referenceId, bool forced) { }

    /// <summary>Stops everything and unloads everything.</summary>
    public virtual void Terminate() { }

    public abstract bool Contains(string assetName);

    /// <summary>Whether the asset came with the program, so that nobody has to ask for it before it is used.</summary>
    public virtual bool IsBuiltIn(Type type, string path) => Game.Current.Library.Has(type, path);

    public abstract object? Load(Type type, string assetNameWithExt);

    public virtual bool IsLoaded(string assetNameWithExt) => true;

    public abstract string[] FindAssetNames(string assetType);

    /// <summary>What the asset refers to, as far as the filter lets it through.</summary>
    public virtual string[] GetDependencies(string assetNameWithExt, Func<Databases.AssetInfo, bool> filter) => [];

    public void Dispose()
    {
        Terminate();
        GC.SuppressFinalize(this);
    }
}
