/*
 * Runs one story at a time: Initialize stores the story and its callback, then Play starts a
 * routine that requests the assets and follows the actions from id to id. Each action names its
 * successor, and the chain stops at an id below 1 or at a missing record. Finish, reached from the
 * routine or called from outside, reports the story as read and invokes the callback. Initialize
 * must come before Play, which reads the stored story.
 */
using Orvane.Assets;

namespace Orvane.Commons;

/// <summary>Plays the chain of a story's actions and reports its end.</summary>
public sealed class StoryPlayer : Component
{
    private const string AssetReference = "StoryPlayer";

    private static readonly LiveInstance<StoryPlayer> Live = new();

    /// <summary>
    /// Ids of actions already initialized in this story, so a chain that returns to an action
    /// executes it again without initializing it again.
    /// </summary>
    private readonly HashSet<int> _initializedIds = [];
    private StoryForm _story = null!;
    private Action? _onComplete;
    private bool _isBlockingInput;

    public static StoryPlayer? Instance => Live.Value;

    public int StoryId => _story.id;
    public int ActionId { get; private set; }
    public bool IsFinished { get; private set; }

    public void Initialize(StoryForm story, Action? onComplete)
    {
        Live.Value = this;
        _initializedIds.Clear();
        (_story, _onComplete, IsFinished) = (story, onComplete, false);
    }

    public void Play()
    {
        // Only the first id is used here: for ids 12 and 13, play starts at 12, and 13 is reached
        // only if an action leads to it. An empty list gives 0, which skips the loop and finishes
        // the story.
        ActionId = _story.actions.Ids is [var first, ..] ? first : 0;
        Start(PlayRoutine());
    }

    /// <summary>
    /// Ends the story wherever it is, and marks it as read: one that was interrupted plays again. Only the first call has an effect.
    /// </summary>
    public void Finish()
    {
        if (IsFinished || _story is null)
            return;
        // Set before the callbacks below, so a call to Finish from inside one of them returns at
        // once.
        IsFinished = true;
        StopRoutines();
        // An interrupted tap action never reaches its own unblocking step, so input is given back
        // here.
        if (_isBlockingInput)
            BlockInput(false);
        if (!StoryData.Instance.IsRead(_story))
            ReportRead(_story);
        _story.OnFinished();
        _onComplete?.Invoke();
    }

    /// <summary>
    /// Checks that the record exists before loading it; a missing one is logged and returned as
    /// null, which ends the chain.
    /// </summary>
    public StoryActionForm? Load(int actionId)
    {
        var action = Asset.Contains(Form.GetAssetName<StoryActionForm>(actionId)) ? Asset.Load<StoryActionForm>(actionId) : null;
        if (action is null)
            Game.Log.Error($"StoryActionFormが存在しません。 ID={actionId}");
        return action;
    }

    public void SetNextStory(StoryActionForm action) => ActionId = action.NextStoryId;

    protected override void OnDestroyed() => Asset.Unload(AssetReference);

    private static void ReportRead(StoryForm story)
    {
        GameData.Instance.Achievement.RecordStory(story);
        // The local list gains the story only in the request's callback, not when the request is
        // queued.
        Net.Instance.AddRequest(
            new Stories.UpdateRequest(story.id, StoryStateType.Read),
            _ => StoryData.Instance.Stories.Add(new Story(story.id, StoryStateType.Read)));
        Net.Instance.Request(Net.RequestingLevel.Should, LoadingType.Loading);
    }

    private IEnumerator<Wait> PlayRoutine()
    {
        Form.AddToRequest<StoryForm>(_story.id, Asset.DependencyMode.All);
        Asset.Request(completed: null, referenceId: AssetReference);
        while (Asset.IsLoading)
            yield return Wait.Frame;
        yield return Wait.For(_story.WillPlayRoutine());

        while (ActionId >= 1 && Load(ActionId) is { } action)
        {
            // Turns the event system off while a tap action runs. TapUtil reads the input
            // directly, so the tap still advances the story.
            if (action.IsTap)
                yield return Wait.For(WaitEventSystemRoutine(isOn: false));
            if (_initializedIds.Add(action.id))
                action.Initialize();
            yield return Wait.For(action.ExecuteRoutine());
            if (action.IsTap)
                yield return Wait.For(TapUtil.WaitTapRoutine());
            // Moves on before the idle wait, so ActionId already names the next action during the
            // pause.
            SetNextStory(action);
            if (action.NextIdleTime > 0)
                yield return Wait.Seconds(action.NextIdleTime);
            if (action.IsTap)
                yield return Wait.For(WaitEventSystemRoutine(isOn: true));
        }
        Finish();
    }

    /// <summary>Waits for a running load first, because its error dialogs need the event system.</summary>
    private IEnumerator<Wait> WaitEventSystemRoutine(bool isOn)
    {
        while (Asset.IsLoading)
            yield return Wait.Frame;
        BlockInput(!isOn);
    }

    private void BlockInput(bool blocks)
    {
        _isBlockingInput = blocks;
        Game.Events.IsOn = !blocks;
    }
}
