using System.Text.RegularExpressions;

namespace Orvane.Frameworks;

/// <summary>
/// Base class of the game's screens and popups. It opens screens, loads their assets before they appear, manages their cameras
/// and back key, and releases all of these on teardown.
/// </summary>
public abstract partial class Controller : PrefabController
{
    /// <summary>Screens whose opening never triggers an asset version update.</summary>
    public static readonly string[] CantUpdateScenes = Array.ConvertAll(
        [ScreenNames.Battle, ScreenNames.ResultTop, ScreenNames.ResultUnit, ScreenNames.GachaAnimationScene, ScreenNames.GachaResult],
        name => GetPrefabAssetName(name));

    /// <summary>The screen's view. Defaults to the first view among the descendants.</summary>
    protected RootObject? rootObject;

    /// <summary>Enabled when the screen appears. Defaults to the view's children tagged "MainCamera".</summary>
    protected Camera[] cameras = [];

    /// <summary>The arguments that the screen was opened with.</summary>
    public ControllerParameter? parameter;

    private Action? _backKey;
    private bool _hasAssets;

    /// <summary>True if this screen is on top of the stack and no assets are loading.</summary>
    public bool IsForeground => !Asset.IsLoading && IsOnTop;

    /// <summary>Like <see cref="IsForeground"/>, but also true while assets are loading.</summary>
    public bool IsOnTop => PrefabControllerActivator.SharedInstance.ControllerStack.Peek() == this;

    /// <summary>
    /// True for a screen that is finished once it asks for the next one, such as a battle or a story. If the next screen does not open,
    /// the game restarts, because the player could not go on.
    /// </summary>
    protected virtual bool IsOneWay => false;

    /// <summary>
    /// True for what a player taps through, such as a story or a popup that only announces a reward. It takes presses from its first
    /// moment.
    /// </summary>
    public virtual bool IsTappedThrough => false;

    /// <summary>
    /// True for what appears while the player is tapping on at one place, such as the result of a draw. At that place it takes a press only
    /// after a second without taps, or 2 s in view.
    /// </summary>
    public virtual bool FollowsTaps => false;

    /// <summary>
    /// Whether a press of this widget gives an answer that cannot be taken back. Clicks that go on at one place never press it, however
    /// long they go on: the player has to pause for a second first.
    /// </summary>
    /// <param name="widget">Null for the back key.</param>
    public virtual bool IsIrreversible(GameObject? widget) => false;

    /// <summary>True if this screen is in the foreground and no other is opening. Check it before opening a popup unasked.</summary>
    public bool IsUndisturbed => IsForeground && PrefabControllerActivator.SharedInstance.ActivateRequestIsAcceptable;

    /// <summary>Opens the screen of a controller type.</summary>
    public static void Create<T>(
        ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
        where T : Controller =>
        Create(GetPrefabNameDefinedType(typeof(T)), parameter, completed, failed);

    /// <summary>
    /// Opens the screen of a template, showing the loading overlay until it is ready. If the screen is already open, the popups
    /// above it are closed instead.
    /// </summary>
    public static void Create(
        string prefabName, ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        var activator = PrefabControllerActivator.SharedInstance;
        var assetName = GetPrefabAssetName(prefabName);
        if (!activator.IsActivated(assetName))
        {
            CreateAnew(prefabName, parameter, completed, failed);
            return;
        }
        activator.RemoveOverlapped(assetName, (status, screen) =>
        {
            (screen as Controller)?.OnUncovered();
            completed?.Invoke(status, screen);
        });
    }

    /// <summary>Opens a new instance of a screen, even in place of one that is open.</summary>
    public static void CreateAnew(
        string prefabName, ControllerParameter? parameter, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        var activator = PrefabControllerActivator.SharedInstance;
        var assetName = GetPrefabAssetName(prefabName);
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
            // A screen that finished loading its assets has already released the overlay.
            if (controller is not Controller { _hasAssets: true })
                LoadingPopupController.Complete(typeof(Controller));
            failed?.Invoke(status, controller);
            if (activator.CurrentRootController is Controller { IsOneWay: true, IsLeaving: false } && activator.ActivateRequestIsAcceptable)
                Commons.AppController.RestartApplication(cacheClear: false);
        });
    }

    public static string GetControllerName(string prefabName) => prefabName + nameof(Controller);

    /// <summary>Adds a screen's template to the next asset request.</summary>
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
            GameHooks.Current.AddSoundsToRequest(Object.Name);
            Asset.Request(() => PostRequestAssets(completion), dontShowLoading: false, PrefabAssetName);
        });
    }

    public override void OnAppear()
    {
        Game.Log.Info($"Opened {Object.Name}");
        foreach (var camera in cameras)
            camera.IsEnabled = true;
        if (rootObject is not null)
            Call(AppearRoot, clock: Clock.Real);
        _backKey = OnBackKey;
        // The completion callback runs first, so a popup that it opened can already cover this screen.
        var screens = PrefabControllerActivator.SharedInstance;
        if (screens.CurrentRootController == this && screens.ControllerStack.Count > 1)
            BackKeyManager.SharedInstance.AddLowestAction(_backKey);
        else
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

    /// <summary>
    /// Called when the assets are loaded. Releases the loading overlay, after the player's tap if it waits for one. A dialog does not wait:
    /// it may report why the loading has stopped.
    /// </summary>
    public virtual void OnPostRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (LoadingPopupController.IsWaitingTap && !IsLocalPrefab)
        {
            LoadingPopupController.Complete(GetType(), forced: false, () => completion(ControllerTransitionStatus.Completed));
            return;
        }
        LoadingPopupController.Complete(GetType());
        completion(ControllerTransitionStatus.Completed);
    }

    /// <summary>Called before a popup above this screen closes with changes. Override it to refresh behind the loading overlay.</summary>
    public virtual void OnWillCloseOverlappedPopup(Completion completion) => completion(ControllerTransitionStatus.Completed);

    public virtual void OnBackKey() { }

    /// <summary>Presses the view's close or back button, unless it is hidden, and returns whether it has one.</summary>
    protected bool PressBackButton()
    {
        var buttons = rootObject?.Object.AllInChildren<Button>(includeInactive: true)
            .FindAll(button => CloseButtonName().IsMatch(button.Object.Name)) ?? [];
        buttons.Find(button => button.Object.IsActive)?.Press.Invoke();
        return buttons.Count > 0;
    }

    /// <summary>Called when opening this screen again has only closed the popups above it.</summary>
    protected virtual void OnUncovered() { }

    protected override void OnCreated()
    {
        rootObject ??= Object.InChildren<RootObject>(includeInactive: true);
        if (rootObject is not null)
        {
            rootObject.Controller = this;
            if (cameras.Length == 0)
                cameras = [.. rootObject.Object.Children.Where(child => child.Tag == "MainCamera").Select(child => child.Get<Camera>())
                    .OfType<Camera>()];
        }
        foreach (var camera in cameras)
            camera.IsEnabled = false;
    }

    /// <summary>Whether another instance of the same template still needs the assets.</summary>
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

    [GeneratedRegex("(Close|Back)(Btn|Button)", RegexOptions.IgnoreCase)]
    private static partial Regex CloseButtonName();
}
