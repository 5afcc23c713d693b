/*
 * Runs a scenario as a chain of actions on a single live player. Play replaces any running player
 * and starts PlayRoutine, which lets Prepare load assets and settle the starting action, then
 * repeats Step until the next id drops below 1, and lastly lets Complete report the end. ActionId
 * is the cursor that Prepare and Step move. What actions share lives in ScenarioState, which is
 * reset when the player is created and again when it is destroyed.
 */
using Orvane.Battles;
using Orvane.Scenarios;

namespace Orvane.Commons;

/// <summary>Plays a scenario one action at a time, across screen changes, and saves the progress at its checkpoints.</summary>
public sealed class ScenarioPlayer : Component
{
    private const string AssetReference = nameof(ScenarioPlayer);
    private const string SoundScene = "Tutorial";

    private static readonly LiveInstance<ScenarioPlayer> Live = new();

    /// <summary>
    /// Belongs to one player, so an action that a loop or a replay reaches twice is initialized
    /// once per play, and again in the next play.
    /// </summary>
    private readonly HashSet<int> _initializedIds = [];
    private ScenarioForm _scenario = null!;
    /// <summary>
    /// The wish of the current step. Game.Events.IsOn holds the actual state, which UpdateInput
    /// derives from this.
    /// </summary>
    private bool _isInputOff;

    public static bool HasInstance => Live.Value is not null;

    /// <summary>The running player, or null.</summary>
    public static ScenarioPlayer? Instance => Live.Value;

    /// <summary>The running action, or the next one between two steps.</summary>
    public int ActionId { get; private set; }

    /// <summary>Set while a confirmation popup is open. It holds back messages and the completion.</summary>
    public bool IsDisable { get; private set; }

    /// <summary>Keeps touches from the interface, also across screen changes. Dialogs still take them, so errors can be answered.</summary>
    public bool IsInputOff
    {
        get => _isInputOff;
        set
        {
            _isInputOff = value;
            UpdateInput();
        }
    }

    public static bool IsBattleScene => Battle.HasInstance;

    public static bool IsDialogOpen =>
        PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is CommonPopupController or MessageDialogController;

    private static GameData Data => GameData.Instance;

    /// <summary>The running player, or a new one that outlives screen changes.</summary>
    public static ScenarioPlayer Create() =>
        Instance ?? new GameObject(nameof(ScenarioPlayer), TslApplication.SharedInstance.Object).Add<ScenarioPlayer>();

    /// <summary>Resumes a scenario at its saved checkpoint.</summary>
    public static void Play(ScenarioForm scenario) => Play(scenario, Data.Player.FindScenarioActionId(scenario));

    public static void PlayFirst(ScenarioForm scenario) => Play(scenario, scenario.FirstScenarioId);

    /// <summary>Abandons the running play, if any. The saved checkpoint stays.</summary>
    public static void Stop() => Instance?.Object.Destroy();

    /// <summary>Gives up after a fault in the records. The dialog leads back to the title.</summary>
    public static void Abort()
    {
        Stop();
        PopupHelper.PopupFatalError();
    }

    /// <summary>
    /// A plain flag, not a counter: a single Enable undoes any number of calls.
    /// </summary>
    public void Disable() => IsDisable = true;

    public void Enable() => IsDisable = false;

    /// <summary>Waits until no dialog is waiting for an answer.</summary>
    public IEnumerator<Wait> WaitEnableRoutine()
    {
        while (IsDisable || IsDialogOpen)
            yield return Wait.Frame;
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        ScenarioState.Reset();
        GlobalAssets.GetAsset<Template>("TutorialHole")!.Instantiate(Object);
        GlobalAssets.GetAsset<Template>("TutorialOverlay")!.Instantiate(Object);
    }

    // Every screen activation switches the input back on.
    protected override void OnLate()
    {
        if (_isInputOff)
            UpdateInput();
    }

    protected override void OnDestroyed()
    {
        ScenarioState.Reset();
        // Without this, stopping in the middle of a locked step would leave the interface dead.
        if (_isInputOff)
            Game.Events.IsOn = true;
    }

    private static void Play(ScenarioForm scenario, int actionId)
    {
        // Create hands back a running player if there is one, so the old one must go first, or its
        // initialized ids would carry over.
        Stop();
        var player = Create();
        (player._scenario, player.ActionId) = (scenario, actionId);
        player.Start(player.PlayRoutine());
    }

    /// <summary>
    /// With the input off and no dialog open the result is false; an open dialog makes it follow
    /// AcceptsInput again.
    /// </summary>
    private void UpdateInput() =>
        Game.Events.IsOn = PrefabControllerActivator.SharedInstance.AcceptsInput && (!_isInputOff || IsDialogOpen);

    /// <summary>Aborts the play if the record is missing.</summary>
    private ScenarioActionForm? Load(int actionId)
    {
        if (Asset.Load<ScenarioActionForm>(actionId) is { } action)
            return action;
        Game.Log.Error($"ScenarioActionFormが存在しません。 ID={actionId}");
        Abort();
        return null;
    }

    private IEnumerator<Wait> PlayRoutine()
    {
        IsInputOff = true;
        yield return Wait.For(Prepare());
        ScenarioActionForm? last = null;
        // If the starting id is already below 1, no action runs, last stays null and the
        // completion is reported for the scenario itself.
        while (ActionId >= 1)
        {
            if ((last = Load(ActionId)) is null)
                yield break;
            yield return Wait.For(Step(last));
        }
        yield return Wait.For(WaitEnableRoutine());
        Complete(last is null ? new CompleteRequest(_scenario) : new CompleteRequest(last));
    }

    private IEnumerator<Wait> Prepare()
    {
        Assets.Form.AddToRequest<ScenarioForm>(_scenario.id, Asset.DependencyMode.All);
        Frameworks.Controller.RequestAssetController<TutorialMessageWindowPopupController>();
        SoundCVHelper.AddAssetToRequest(SoundScene);
        SoundFXHelper.AddAssetToRequest(SoundScene);
        // Complete unloads the assets by this same reference.
        Asset.Request(null, dontShowLoading: false, AssetReference);
        yield return Wait.While(() => Asset.IsLoading);

        // A checkpoint tagged "a" is of no use when the saved battle carries tag "b": that battle
        // is dropped and the play starts at the first action. An empty tag skips the check.
        if (Load(ActionId) is { battleDataTag: { Length: > 0 } tag } && tag != BattleData.Instance.Tag)
        {
            BattleData.Instance.Remove(isClearInstance: true);
            ActionId = _scenario.FirstScenarioId;
        }
        // A failed Load above has already aborted, so IsDestroyed comes first to keep a second
        // fatal popup from opening. The action is loaded again because ActionId may have changed.
        if (IsDestroyed || Load(ActionId) is not { } first)
            yield break;
        yield return Wait.For(_scenario.WillPlayRoutine(ActionId == _scenario.FirstScenarioId));

        // Needs at least two entries. With [5, 6, 9], actions 5 and 6 are executed here and the
        // steps begin at 9; with [5] alone, the play begins at ActionId itself.
        if (first.replayIds is not [_, .., var resumeId])
            yield break;
        foreach (var id in first.replayIds[..^1])
        {
            if (Load(id) is not { } replayed)
                yield break;
            // Bypasses Step, so a replayed action saves nothing, waits for no tap and neither
            // pauses nor resumes the battle.
            yield return Wait.For(ExecuteRoutine(replayed));
        }
        ActionId = resumeId;
    }

    private IEnumerator<Wait> Step(ScenarioActionForm action)
    {
        // Saved before the action runs, so a play broken off during it repeats it on resuming.
        SaveProgress(action);
        IsInputOff = action.isTap || action.isOperationProhibited;
        if (action.isBattlePause && IsBattleScene)
            Battle.Instance.BattleTime.Pause(PauseCause.Tutorial);
        yield return Wait.For(ExecuteRoutine(action));
        if (action.isTap)
            yield return Wait.For(TapUtil.WaitTapRoutine());
        // Read after the action and the tap, since a subclass may override NextScenarioId and
        // decide by what happened. ActionId itself changes only at the end of the step.
        var nextId = action.NextScenarioId;
        if (action.nextIdleTime > 0)
            yield return Wait.Seconds(action.nextIdleTime);
        if (action.isBattleResume && IsBattleScene)
            Battle.Instance.BattleTime.Resume(PauseCause.Tutorial);
        ActionId = nextId;
    }

    /// <summary>
    /// Not an iterator: initialization and the start time take effect at the call, before the
    /// returned routine runs. IsTimeout measures from that time.
    /// </summary>
    private IEnumerator<Wait> ExecuteRoutine(ScenarioActionForm action)
    {
        if (_initializedIds.Add(action.id))
            action.Initialize();
        ScenarioActionForm.ExecutedTime = Time.Game;
        return action.ExecuteRoutine();
    }

    private void SaveProgress(ScenarioActionForm action)
    {
        if (action.replayIds.Length > 0)
        {
            Net.Instance.AddRequest(new UpdateRequest(action)).Request(Net.RequestingLevel.Should, LoadingType.Loading);
            Data.Player.Scenarios[_scenario.id] = action.id;
            Data.Save();
        }
        if (action.battleDataTag.Length > 0)
        {
            // The tag must be set before saving, because Prepare compares it on resuming. This
            // happens even for an action that is no checkpoint.
            BattleData.Instance.Tag = action.battleDataTag;
            BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);
        }
    }

    private void Complete(CompleteRequest request)
    {
        IsInputOff = false;
        _scenario.OnFinished();
        AdTrackManager.Instance.TracEvent(AdTrackManager.EventType.Tutorial);
        Net.Instance.AddRequest(request, onCancel: Abort)
            .AddRequest(new Users.FindRequest(), Data.PrepareUser)
            .AddRequest(new Presents.FindRequest(), reply => Data.Presents.Set(reply.Presents))
            .Next(() =>
            {
                // Written only in this callback, so a cancelled request aborts with the last
                // checkpoint still stored. Stop comes last, as it destroys this player.
                Data.Player.Scenarios[_scenario.id] = ScenarioForm.FinishedId;
                Data.Save();
                Asset.Unload(AssetReference);
                Stop();
            })
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }
}
