namespace Orvane;

public sealed partial class Asset
{
    /// <summary>How much of what an asset refers to comes with it.</summary>
    public enum DependencyMode
    {
        None = 0,
        WithChild = 1,
        All = 2,
    }

    /// <summary>The next release of a reference unloads at once whatever nobody needs any more.</summary>
    public static bool IsForceUnloadNextTime
    {
        get => Shared.Value.IsForceUnloadNextTime;
        set => Shared.Value.IsForceUnloadNextTime = value;
    }

    /// <summary>Whether it is known what there is to load.</summary>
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
    /// <param name="dependencyTypes">Takes only assets of these classes, be it the named one or what it refers to.</param>
    public static void AddToRequest(string assetName, DependencyMode dependencyMode, Type[] dependencyTypes) =>
        Loader.AddToRequest(assetName, dependencyMode, dependencyTypes);

    /// <summary>Adds everything that has the tag.</summary>
    public static void AddAllToRequest(string assetType, DependencyMode dependencyMode) => AddToRequest(FindAssetNames(assetType), dependencyMode);

    /// <summary>Adds all records of a family.</summary>
    public static void AddAllToRequest<T>(DependencyMode dependencyMode)
        where T : Assets.Form => AddToRequest(FindAssetNames<T>(), dependencyMode);

    /// <summary>
    /// Fetches what was added; the callback runs when all of it can be loaded. While another request is under way this one waits for it.
    /// One that fails is told to the player, who may have it tried again.
    /// </summary>
    /// <param name="referenceId">Who needs the assets until he lets go of them; else the screen on top.</param>
    /// <param name="canUpdate">Whether the game may start again with a newer version instead.</param>
    public static void Request(Action? completed, bool dontShowLoading = false, string? referenceId = null, bool canUpdate = false) =>
        Loader.Request(completed, referenceId ?? TopScreen(), dontShowLoading, canUpdate);

    /// <inheritdoc cref="Request(Action?, bool, string?, bool)"/>
    /// <param name="reference">A class that needs the assets for itself.</param>
    public static void Request(Action? completed, bool dontShowLoading, Type reference, bool canUpdate = false) =>
        Request(completed, dontShowLoading, reference.Name, canUpdate);

    /// <summary>Calls the handler when the request under way, or else the next one, is done.</summary>
    public static void NotifyCompleted(Action action) => Loader.AddCompletedHandler(action);

    public static void RemoveCompleted(Action action) => Loader.RemoveCompletedHandler(action);

    /// <summary>Forgets all requests, also the one under way.</summary>
    public static void Cancel() => Loader.Cancel();

    /// <summary>Goes on with the request that failed.</summary>
    public static void Retry(string referenceId) => Loader.Retry(referenceId);

    /// <summary>Lets go of everything that was requested for the reference, else for the screen on top.</summary>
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
