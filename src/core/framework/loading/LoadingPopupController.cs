using Orvane.LoadingPopups;

namespace Orvane;

/// <summary>
/// The shared, reference-counted loading overlay. Pair each <c>Create</c> with a <see cref="Complete"/>; the overlay closes when
/// the last caller completes. The first argument identifies the caller.
/// </summary>
public sealed class LoadingPopupController : PopupController
{
    private static readonly LiveInstance<LoadingPopupController> Live = new();
    private static readonly Local<Nesting> Callers = new(() => new Nesting());

    public static string PrefabName => "LoadingPopup";

    public static LoadingPopupController? Instance => Live.Value;
    public static bool Exists => Instance is not null;
    public static bool IsWaitingTap => Instance?.parameter is LoadingPopupParameter { isWaitingTap: true };

    /// <summary>Number of callers that have not completed yet.</summary>
    public static int LoadingNestCounter
    {
        get => Callers.Value.Count;
        set => Callers.Value.Count = value;
    }

    public override bool IsLocalPrefab => true;
    public override bool IsUsingControllStack => false;
    public override bool IsVisibleBanned() => true;

    public static void Create(
        string caller, LoadingPopupParameter? parameter, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        parameter ??= new LoadingPopupParameter();
        if (Instance is { } live)
        {
            if (parameter.immediately || (live.parameter as LoadingPopupParameter)?.loadingType < parameter.loadingType)
                live.Reset(parameter);
            completed?.Invoke(ControllerTransitionStatus.Completed, live);
        }
        else
        {
            // Discard the count of an earlier overlay that was destroyed along with its screen.
            LoadingNestCounter = 0;
            Create<LoadingPopupController>(parameter, completed, failed);
        }
        LoadingNestCounter++;
    }

    public static void Create(
        Type caller, LoadingPopupParameter? parameter, TransitionCallback? completed = null, TransitionCallback? failed = null) =>
        Create(caller.Name, parameter, completed, failed);

    public static void CreateImmediately(Type caller, TransitionCallback? completed, TransitionCallback? failed, LoadingType loadingType) =>
        Create(caller, new LoadingPopupParameter { loadingType = loadingType, immediately = true }, completed, failed);

    public static void CreateTips(
        Type caller, bool isWaitingTap, TransitionCallback? completed = null, TransitionCallback? failed = null) =>
        Create(caller, new LoadingPopupParameter { loadingType = LoadingType.Tips, isWaitingTap = isWaitingTap, immediately = true },
            completed, failed);

    /// <summary>
    /// Releases one caller's hold, or all holds if <paramref name="forced"/>. If the overlay waits for a tap, the callback runs
    /// after the tap.
    /// </summary>
    public static void Complete(Type caller, bool forced = false, Action? completed = null)
    {
        var wasCounted = LoadingNestCounter > 0;
        LoadingNestCounter = forced ? 0 : Math.Max(0, LoadingNestCounter - 1);
        if (forced || completed is not null || wasCounted && LoadingNestCounter == 0)
            Instance?.GetRootObject<LoadingPopup>()?.Complete(completed);
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        this.parameter = parameter;
        if (GetRootObject<LoadingPopup>() is not { } view)
        {
            completion(ControllerTransitionStatus.Completed);
            return;
        }
        view.Initialize();
        view.WillAppear(parameter, completion);
    }

    /// <summary>The back key is ignored while loading.</summary>
    public override void OnBackKey() { }

    public override void Destroy()
    {
        base.Destroy();
        Live.Value = null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Live.Value = this;
    }

    private void Reset(LoadingPopupParameter parameter)
    {
        this.parameter = parameter;
        GetRootObject<LoadingPopup>()?.Reset(parameter);
    }

    private sealed class Nesting
    {
        public int Count { get; set; }
    }
}
