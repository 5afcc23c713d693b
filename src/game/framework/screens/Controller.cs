namespace Orvane.Frameworks;

/// <summary>
/// The base of every screen and popup of the game. It opens screens, fetches what a screen needs before it shows, switches its cameras
/// and its back key, and lets go of everything when the screen goes.
/// </summary>
public abstract class Controller : PrefabController
{
    /// <summary>No new version of the assets is taken over while one of these opens.</summary>
    public static readonly string[] CantUpdateScenes =
        ["Battle.prefab", "ResultTop.prefab", "ResultUnit.prefab", "GachaAnimationScene.prefab", "GachaResult.prefab"];

    /// <summary>The screen's view; without a setting of the template the first one below.</summary>
    protected RootObject? rootObject;

    /// <summary>Shown while the screen is. Without a setting of the template: the view's children that are tagged "MainCamera".</summary>
    protected Camera[] cameras = [];

    /// <summary>What the screen was opened with.</summary>
    public ControllerParameter? parameter;

    private Action? _backKey;
    private bool _hasAssets;

    /// <summary>True when nothing lies over this screen and no assets load. Buttons ask before they act.</summary>
    public bool IsForeground =>
        !Asset.IsLoading && PrefabControllerActivator.SharedInstance.ControllerStack.Peek() == this;

    /// <summary>Opens the screen of a controller type.</summary>
    public static void Create<T>(ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
        where T : Controller =>
        Create(GetPrefabNameDefinedType(typeof(T)), parameter, completed, failed);

    /// <summary>
    /// Opens the screen of a template, with the loading overlay while it gets ready. One that is already open comes to the front
    /// instead, without what lies over it.
    /// </summary>
    public static void Create(
        string prefabName, ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        var activator = PrefabControllerActivator.SharedInstance;
        var assetName = GetPrefabAssetName(prefabName);
        if (activator.IsActivated(assetName))
        {
            activator.RemoveOverlapped(assetName, completed);
            return;
        }

        LoadingPopupController.Create(GetControllerName(prefabName), null, null, null);
        if (ExistsResourcePrefab(assetName))
        {
            Replace();
            return;
        }
        var canUpdate = activator.ControllerStack.Count == 1 && !CantUpdateScenes.Contains(assetName);
        Asset.AddToRequest(assetName, Asset.DependencyMode.None);
        Asset.Request(Replace, dontShowLoading: false, assetName, canUpdate);

        void Replace() => PrefabControllerActivator.SharedInstance.Replace(assetName, parameter, completed, (status, controller) =>
        {
            // A screen that got its assets has settled the overlay itself.
            if (controller is not Controller { _hasAssets: true })
                LoadingPopupController.Complete(typeof(Controller));
            failed?.Invoke(status, controller);
        });
    }

    public static string GetControllerName(string prefabName) => prefabName + nameof(Controller);

    /// <summary>Adds a screen's template to what the next request fetches.</summary>
    public static void RequestAssetController<T>()
        where T : Controller => Asset.AddToRequest(GetPrefabAssetName(typeof(T)), Asset.DependencyMode.None);

    public T? GetRootObject<T>()
        where T : RootObject => rootObject as T;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        this.parameter = parameter;
        if (IsLocalPrefab || Asset.Config.type == Assets.Config.AssetType.Resource)
        {
            PostRequestAssets(completion);
            return;
        }
        OnRequestAssets(parameter, _ =>
        {
            SoundFXHelper.AddAssetToRequest(Object.Name);
            SoundCVHelper.AddAssetToRequest(Object.Name);
            Asset.Request(() => PostRequestAssets(completion), dontShowLoading: false, PrefabAssetName);
        });
    }

    public override void OnAppear()
    {
        foreach (var camera in cameras)
            camera.IsEnabled = true;
        if (rootObject is not null)
            Call(AppearRoot, clock: Clock.Real);
        _backKey = OnBackKey;
        BackKeyManager.SharedInstance.AddAction(_backKey);
    }

    public override void OnDisappear()
    {
        CancelCalls(AppearRoot);
        if (rootObject is not null)
        {
            rootObject.Disappear();
            rootObject.Terminate();
            rootObject.Object.ActiveSelf = false;
        }
        if (!IsLocalPrefab && !IsOpenTwice())
            Asset.Unload(PrefabAssetName);
        if (_backKey is not null)
            BackKeyManager.SharedInstance.RemoveAction(_backKey);
    }

    /// <summary>Adds what the screen needs to the asset request that is sent next.</summary>
    public virtual void OnRequestAssets(ControllerParameter? parameter, Completion completion) =>
        completion(ControllerTransitionStatus.Completed);

    /// <summary>Everything is there. The loading overlay goes; one that waits for a tap holds the screen back until it comes.</summary>
    public virtual void OnPostRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (LoadingPopupController.IsWaitingTap)
        {
            LoadingPopupController.Complete(GetType(), forced: false, () => completion(ControllerTransitionStatus.Completed));
            return;
        }
        LoadingPopupController.Complete(GetType());
        completion(ControllerTransitionStatus.Completed);
    }

    /// <summary>A popup over this screen is about to close and has changed something: the time to refresh, behind the overlay.</summary>
    public virtual void OnWillCloseOverlappedPopup(Completion completion) => completion(ControllerTransitionStatus.Completed);

    public virtual void OnBackKey() { }

    protected override void OnCreated()
    {
        rootObject ??= Object.InChildren<RootObject>(includeInactive: true);
        if (rootObject is not null)
        {
            rootObject.Controller = this;
            if (cameras.Length == 0)
                cameras = [.. rootObject.Object.Children.Where(child => child.Tag == "MainCamera").Select(child => child.Get<Camera>()).OfType<Camera>()];
        }
        foreach (var camera in cameras)
            camera.IsEnabled = false;
    }

    /// <summary>Whether another one of its kind still needs the same assets.</summary>
    private bool IsOpenTwice() => Game.Scene.Root.AllInChildren<Controller>(includeInactive: true)
        .Exists(other => other != this && !other.IsLeaving && other.PrefabAssetName == PrefabAssetName);

    private void PostRequestAssets(Completion completion) => OnPostRequestAssets(parameter, _ =>
    {
        _hasAssets = true;
        if (rootObject is null)
        {
            completion(ControllerTransitionStatus.Completed);
            return;
        }
        rootObject.Initialize();
        rootObject.WillAppear(parameter, completion);
    });

    private void AppearRoot()
    {
        rootObject!.Appear();
        rootObject.IsAppeared = true;
    }
}
