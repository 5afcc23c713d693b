using Orvane;

namespace Tessel;

/// <summary>
/// Instantiates and tears down all screens and popups. It holds the root screen and the controller stack, and blocks input while
/// a screen is opening.
/// </summary>
public sealed class PrefabControllerActivator : SingletonGameObject<PrefabControllerActivator>, IControllerActivator
{
    /// <summary>Seconds between teardown and destruction, so that the code that closed the screen can finish.</summary>
    private const double TeardownDelay = 0.01;

    private readonly List<ActivatingTask> _activating = [];
    private int _blocking;

    /// <summary>The open dialogs. They take input while a screen is opening, because that may depend on the player's choice.</summary>
    private readonly List<IController> _dialogs = [];

    public PrefabControllerActivator() => PressGate = new PressGate(this);

    /// <summary>
    /// Called after every completed <see cref="Replace(string, ControllerParameter?, TransitionCallback?, TransitionCallback?)"/>.
    /// </summary>
    public Action? OnReplaceCompleted { get; set; }

    /// <summary>The root screen, when it uses the stack, and the popups above it.</summary>
    public ControllerStack ControllerStack { get; } = new();

    /// <summary>Instantiates templates in a coroutine, one frame later, instead of immediately.</summary>
    public bool IsCreateControllerAsync { get; set; }

    /// <summary>Decides which presses count.</summary>
    public PressGate PressGate { get; }

    /// <summary>The screen that popups open over.</summary>
    public IController? CurrentRootController { get; set; }

    /// <summary>False while a screen is opening. Check this before opening one from code that runs every frame.</summary>
    public bool ActivateRequestIsAcceptable => _activating.Count == 0;

    /// <summary>True until every opening screen has appeared or failed.</summary>
    public bool IsActivating => _blocking > 0;

    /// <summary>Whether touches and the back key are accepted: no screen is opening, or a dialog is open.</summary>
    public bool AcceptsInput => !IsActivating || _dialogs.Exists(static dialog => !IsGone(dialog));

    /// <summary>The controller of the most recently started opening that is still in progress, or null.</summary>
    public IController? OpeningController => _activating is [.., var latest] ? latest.Controller : null;

    /// <summary>
    /// Replaces the root screen. On success, all other controllers except the loading overlay are torn down; on failure, nothing
    /// changes.
    /// </summary>
    public void Replace(string assetName, ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
    {
        GameObjectPool.Clear();
        Create(assetName, TslApplication.SharedInstance.RootGameObject, controller =>
            Activate(controller, parameter, (status, _) => FinishReplace(status, controller!, completed), failed));
    }

    public void Replace<T>(ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
        where T : PrefabController =>
        Replace(PrefabController.GetPrefabAssetName(typeof(T)), parameter, completed, failed);

    public void Replace<T>(ControllerParameter? parameter, TransitionCallback? failed)
        where T : PrefabController => Replace<T>(parameter, null, failed);

    /// <summary>Opens a popup over the root screen.</summary>
    public void AddSub(string assetName, ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
    {
        if (CurrentRootController is not { Object: { IsDestroyed: false } root })
        {
            failed?.Invoke(ControllerTransitionStatus.Failed, null);
            return;
        }
        Create(assetName, root, controller =>
        {
            if (controller is { IsUsingControllStack: true })
                ControllerStack.Push(controller);
            Activate(controller, parameter, completed, failed);
        });
    }

    public void AddSub<T>(ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
        where T : PrefabController =>
        AddSub(PrefabController.GetPrefabAssetName(typeof(T)), parameter, completed, failed);

    /// <summary>Runs a controller's opening sequence with input blocked. The completion callback runs before <c>OnAppear</c>.</summary>
    public void Activate(IController? controller, ControllerParameter? parameter, TransitionCallback? completed, TransitionCallback? failed)
    {
        var task = new ActivatingTask(controller, completed, failed);
        _activating.Add(task);
        _blocking++;
        UpdateInputState();
        if (controller is null)
        {
            Finish(task, ControllerTransitionStatus.Failed);
            return;
        }

        Performance.Instance?.WasteEnergy(controller);
        if (!Guard(controller, () => controller.OnWillAppear(ref parameter, status => Finish(task, status))))
            Finish(task, ControllerTransitionStatus.Failed);
    }

    /// <summary>Cancels the most recently started opening.</summary>
    public void Cancel()
    {
        if (_activating is [.., var latest])
            Finish(latest, ControllerTransitionStatus.Canceled);
    }

    /// <summary>Cancels this controller's opening. Does nothing if it has already ended.</summary>
    public void Cancel(IController controller)
    {
        if (_activating.Find(task => task.Controller == controller) is { } opening)
            Finish(opening, ControllerTransitionStatus.Canceled);
    }

    /// <summary>Whether a controller of this template is open.</summary>
    public bool IsActivated(string assetName) =>
        ControllerStack.Any(controller => controller is PrefabController prefab && prefab.PrefabAssetName == assetName);

    /// <summary>
    /// Closes everything above the controller of this template. If that controller is not open, the whole stack is closed and the
    /// callback is not invoked.
    /// </summary>
    public void RemoveOverlapped(string assetName, TransitionCallback? completed)
    {
        while (ControllerStack.Peek() is { } top)
        {
            if (top is PrefabController prefab && prefab.PrefabAssetName == assetName)
            {
                completed?.Invoke(ControllerTransitionStatus.Completed, top);
                return;
            }
            Destroy(ControllerStack.Pop());
        }
    }

    public void Remove(IController? controller) => Destroy(controller);

    /// <summary>Tears down every controller in the scene.</summary>
    public void Terminate()
    {
        foreach (var controller in LiveControllers())
            Destroy(controller);
    }

    /// <summary>Tears a controller down. Repeated calls have no effect.</summary>
    public static void Destroy(IController? controller)
    {
        if (controller is null || IsGone(controller))
            return;
        if (controller is Controller leaving)
            leaving.IsLeaving = true;
        Guard(controller, controller.OnDisappear);
        // Real time, because popups also close while a battle is paused.
        controller.Object.Destroy(TeardownDelay, Clock.Real);
    }

    protected override void OnCreated()
    {
        CurrentRootController ??= Game.Scene.Find<Controller>();
        Game.Events.PressFilter = PressGate.Accepts;
        UpdateInputState();
    }

    protected override void OnFrame()
    {
        if (_dialogs.RemoveAll(IsGone) > 0)
            UpdateInputState();

        // A screen destroyed while opening never calls its completion, and would block input forever.
        for (var i = _activating.Count - 1; i >= 0; i--)
        {
            if (i < _activating.Count && IsGone(_activating[i].Controller))
                Finish(_activating[i], ControllerTransitionStatus.Canceled);
        }
    }

    protected override void OnLate() => PressGate.Update();

    internal static bool IsGone(IController? controller) =>
        controller is not null && (!controller.Object.IsAlive() || controller is Controller { IsLeaving: true });

    /// <summary>
    /// Logs an exception from a screen instead of letting it block other screens or input. Returns false if the step threw.
    /// </summary>
    private static bool Guard(IController? controller, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Game.Current.Log.Error(
                $"{controller?.ToString() ?? "A screen that could not be created"} threw during a screen transition.", error);
            return false;
        }
    }

    private static Controller? InstantiateController(Template? template, GameObject? parent) =>
        template?.Instantiate(parent).Get<Controller>();

    /// <summary>A built-in template takes precedence over a downloaded one.</summary>
    private static Controller? CreateSync(string assetName, GameObject? parent) => InstantiateController(
        PrefabController.FindResourcePrefab(assetName) ?? (Asset.IsReady ? Asset.Load<Template>(assetName) : null), parent);

    private void Create(string assetName, GameObject? parent, Action<IController?> created)
    {
        if (IsCreateControllerAsync)
            AsyncTaskRunner.Run(CreateAsync(assetName, parent, created), null);
        else
            created(CreateSync(assetName, parent));
    }

    private static IEnumerator<Wait> CreateAsync(string assetName, GameObject? parent, Action<IController?> created)
    {
        yield return Wait.Frame;
        created(CreateSync(assetName, parent));
    }

    private IEnumerable<Controller> LiveControllers() =>
        Game.Scene.Root.AllInChildren<Controller>().Where(controller => !controller.IsLeaving);

    private void FinishReplace(IControllerTransitionStatus status, IController controller, TransitionCallback? completed)
    {
        foreach (var other in LiveControllers())
        {
            if (other != controller && other.GetType() != typeof(LoadingPopupController))
                Destroy(other);
        }
        CurrentRootController = controller;
        if (controller.IsUsingControllStack)
        {
            ControllerStack.Clear();
            ControllerStack.Push(controller);
        }
        completed?.Invoke(status, controller);
        OnReplaceCompleted?.Invoke();
    }

    private void Finish(ActivatingTask task, IControllerTransitionStatus status)
    {
        // Ignore a second completion, or one that arrives after a cancellation.
        if (IsDestroyed || !_activating.Remove(task))
            return;
        var controller = task.Controller;
        if (IsGone(controller))
            status = ControllerTransitionStatus.Canceled;
        if (status.IsCompleted)
        {
            Guard(controller, () => task.CompletedAction?.Invoke(status, controller));
            Performance.Instance?.RestituteEnergy(controller);
            Guard(controller, controller!.OnAppear);
        }
        else
        {
            if (controller is not null)
                Discard(controller, status);
            Guard(controller, () => task.FailedAction?.Invoke(status, controller));
            Performance.Instance?.RestituteEnergy(controller);
        }
        _blocking--;
        if (status.IsCompleted && controller is PopupController { IsLocalPrefab: true } and not LoadingPopupController)
            _dialogs.Add(controller);
        UpdateInputState();
    }

    private void Discard(IController controller, IControllerTransitionStatus status)
    {
        if (status == ControllerTransitionStatus.Canceled)
            Guard(controller, controller.OnCancelWillAppear);
        ControllerStack.Remove(controller);
        controller.Object.Destroy();
    }

    private void UpdateInputState()
    {
        var application = TslApplication.SharedInstance;
        application.EventSystem.IsOn = AcceptsInput;
        if (application.BgCamera.IsAlive())
            application.BgCamera.IsEnabled = IsActivating;
    }

    private sealed record ActivatingTask(IController? Controller, TransitionCallback? CompletedAction, TransitionCallback? FailedAction);
}
