namespace Orvane.Commons;

/// <summary>
/// Base class of all popups. A popup opens over the root screen and any earlier popups; closing it also closes the popups above
/// it.
/// </summary>
public abstract class PopupController : AppController
{
    private static readonly Local<Dictionary<string, Action>> _closedHandelrs = new(() => []);

    /// <summary>The panel that is animated on opening and closing. A popup without one is not animated.</summary>
    protected GameObject? _body;

    private Animator? _animator;

    /// <summary>True while the closing animation plays. Further close calls are ignored.</summary>
    public bool IsClosing { get; private set; }

    public bool CanAnimation() => _body.IsAlive() && _animator.IsAlive();

    /// <summary>Opens the popup of a controller type.</summary>
    public static new void Create<T>(
        ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
        where T : PopupController =>
        Create(GetPrefabNameDefinedType(typeof(T)), parameter, completed, failed);

    /// <summary>Opens the popup of a template.</summary>
    public static new void Create(
        string prefabName, ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        var assetName = GetPrefabAssetName(prefabName);
        if (ExistsResourcePrefab(assetName))
        {
            Add();
            return;
        }
        Asset.AddToRequest(assetName, Asset.DependencyMode.None);
        Asset.Request(Add, dontShowLoading: false, assetName);

        void Add() => PrefabControllerActivator.SharedInstance.AddSub(assetName, parameter, completed, failed);
    }

    /// <summary>Closes every popup in the scene.</summary>
    public static void DeletePopups()
    {
        foreach (var popup in Game.Current.Scene.Root.AllInChildren<PopupController>())
            PrefabControllerActivator.SharedInstance.Remove(popup);
    }

    /// <summary>Calls the handler once, when the popup of this template has closed.</summary>
    public static void AddClosedHandler(string prefabName, Action handler) => _closedHandelrs.Value[prefabName] = handler;

    public static void RemoveClosedHandler(string prefabName) => _closedHandelrs.Value.Remove(prefabName);

    /// <summary>Forgets the handlers of popups that a restart has destroyed.</summary>
    public static void ClearClosedHandlers() => _closedHandelrs.Value.Clear();

    public override void OnAppear()
    {
        base.OnAppear();
        if (!_body.IsAlive() || GlobalAssets.GetAsset<Template>("PopupAnimatorPrefab") is not { } template)
            return;
        var model = template.Instantiate(Object);
        _animator = _body.Add<Animator>();
        _animator.Clock = Clock.Real;
        _animator.Controller = model.Get<Animator>()?.Controller;
        _animator.Play("Open");
        model.Destroy();
    }

    /// <summary>Press handler for close buttons.</summary>
    public void OnClose() => CloseAnimated(notifyParent: false);

    /// <summary>Press handler for close buttons after which the screen below must refresh.</summary>
    public void OnCloseWithNotifyParent() => CloseAnimated(notifyParent: true);

    /// <summary>
    /// Closes this popup and those above it without animation. With <paramref name="notifyParent"/>, the screen below first
    /// refreshes behind the loading overlay. Does nothing if the popup is already closing or is not on the stack.
    /// </summary>
    public void Close(bool notifyParent)
    {
        if (!IsClosing)
            CloseNow(notifyParent);
    }

    /// <summary>Invokes the closed handler, if any, and tears the popup down.</summary>
    public new virtual void Destroy()
    {
        if (IsLeaving || IsDestroyed)
            return;
        if (_closedHandelrs.Value.Remove(Object.Name, out var handler))
            handler();
        PrefabControllerActivator.Destroy(this);
    }

    /// <summary>Presses the popup's close or back button, or closes the popup if it has neither.</summary>
    public override void OnBackKey()
    {
        if (!PressBackButton())
            Close(notifyParent: false);
    }

    private void CloseAnimated(bool notifyParent)
    {
        if (IsClosing)
            return;
        if (CanAnimation())
            Start(CheckCloseAnimation(notifyParent));
        else
            CloseNow(notifyParent);
    }

    private IEnumerator<Wait> CheckCloseAnimation(bool notifyParent)
    {
        IsClosing = true;
        _animator!.Play("Close");
        while (_animator is not { State: "Close", NormalizedTime: > 1 })
            yield return Wait.Frame;

        // An error dialog may have opened meanwhile. Closing it unanswered would leave its caller waiting for ever.
        var stack = PrefabControllerActivator.SharedInstance.ControllerStack;
        while (stack.Contains(this) && stack.Peek() != this)
            yield return Wait.Frame;
        CloseNow(notifyParent);
    }

    private void CloseNow(bool notifyParent)
    {
        var activator = PrefabControllerActivator.SharedInstance;
        var stack = activator.ControllerStack;
        if (activator.CurrentRootController == this || !stack.Contains(this))
            return;
        while (stack.Pop() is { } top && top != this)
            (top as PopupController)?.Destroy();

        if (!notifyParent || (stack.Peek() ?? activator.CurrentRootController) is not Frameworks.Controller parent)
        {
            Destroy();
            return;
        }
        LoadingPopupController.CreateImmediately(GetType(), null, null, LoadingType.Loading);
        parent.OnWillCloseOverlappedPopup(_ =>
        {
            LoadingPopupController.Complete(GetType());
            Destroy();
        });
    }
}
