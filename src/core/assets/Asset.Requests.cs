namespace Orvane;

public sealed partial class Asset
{
    /// <summary>How deep an asset's dependencies are loaded with it.</summary>
    public enum DependencyMode
    {
        None = 0,
        WithChild = 1,
        All = 2,
    }

    /// <summary>Makes the next <c>Unload</c> free all unreferenced bundles immediately.</summary>
    public static bool IsForceUnloadNextTime
    {
        get => Shared.Value.IsForceUnloadNextTime;
        set => Shared.Value.IsForceUnloadNextTime = value;
    }

    /// <summary>Whether the asset database has been loaded.</summary>
    public static bool IsReady => Loader.IsReady;
    public static bool IsLoading => Loader.IsLoading;

    /// <summary>Adds an asset to the next request.</summary>
    public static void AddToRequest(string assetName, DependencyMode dependencyMode) => Loader.AddToRequest(assetName, dependencyMode);

    /// <inheritdoc cref="AddToRequest(string, DependencyMode)"/>
    public static void AddToRequest(string[] assetNames, DependencyMode dependencyMode)
    {
        foreach (var assetName in assetNames)
            AddToRequest(assetName, dependencyMode);
    }

    /// <inheritdoc cref="AddToRequest(string, DependencyMode)"/>
    /// <param name="dependencyTypes">Restricts the request, including the named asset itself, to these types.</param>
    public static void AddToRequest(string assetName, DependencyMode dependencyMode, Type[] dependencyTypes) =>
        Loader.AddToRequest(assetName, dependencyMode, dependencyTypes);

    /// <summary>Adds all assets that have the tag.</summary>
    public static void AddAllToRequest(string assetType, DependencyMode dependencyMode) =>
        AddToRequest(FindAssetNames(assetType), dependencyMode);

    /// <summary>Adds all records of a family.</summary>
    public static void AddAllToRequest<T>(DependencyMode dependencyMode)
        where T : Assets.Form => AddToRequest(FindAssetNames<T>(), dependencyMode);

    /// <summary>
    /// Fetches the added assets and calls back when all can be loaded. Requests are queued. A failure is shown to the player, who
    /// can retry.
    /// </summary>
    /// <param name="referenceId">The owner that keeps the assets loaded until it calls <c>Unload</c>. Defaults to the top screen.</param>
    /// <param name="canUpdate">Whether the game may restart with a newer asset version instead.</param>
    public static void Request(Action? completed, bool dontShowLoading = false, string? referenceId = null, bool canUpdate = false) =>
        Loader.Request(completed, referenceId ?? TopScreen(), dontShowLoading, canUpdate);

    /// <inheritdoc cref="Request(Action?, bool, string?, bool)"/>
    /// <param name="reference">The class that owns the assets.</param>
    public static void Request(Action? completed, bool dontShowLoading, Type reference, bool canUpdate = false) =>
        Request(completed, dontShowLoading, reference.Name, canUpdate);

    /// <summary>Calls the handler once, when the current request (or the next one, if none is running) completes.</summary>
    public static void NotifyCompleted(Action action) => Loader.AddCompletedHandler(action);

    public static void RemoveCompleted(Action action) => Loader.RemoveCompletedHandler(action);

    /// <summary>Cancels all requests, including the current one.</summary>
    public static void Cancel() => Loader.Cancel();

    /// <summary>Retries the failed request.</summary>
    public static void Retry(string referenceId) => Loader.Retry(referenceId);

    /// <summary>Releases the assets of an owner, or of the top screen if <paramref name="referenceId"/> is null.</summary>
    public static void Unload(string? referenceId, bool forced = false)
    {
        Loader.Unload(referenceId ?? TopScreen(), forced || IsForceUnloadNextTime);
        IsForceUnloadNextTime = false;
    }

    /// <inheritdoc cref="Unload(string?, bool)"/>
    public static void Unload(Type reference) => Unload(reference.Name);

    private static string TopScreen() =>
        (PrefabControllerActivator.SharedInstance.ControllerStack.Peek() as PrefabController)?.PrefabAssetName ?? "";
}
