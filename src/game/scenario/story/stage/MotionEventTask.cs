/*
 * Holds one stage instruction and runs it through StorySSHelper. Execute finds or creates the
 * actor, waits out any delay, then passes the instruction on with the completion callback that
 * Regist stored. Regist therefore has to come before Execute if the caller wants to hear of the
 * end. The unit type decides which of the three containers supplies the actor's form.
 */
namespace Orvane.Stories;

public enum StoryUnitType
{
    Party = 0,
    Enemy = 1,
    Actor = 2,
}

/// <summary>A stage instruction within an action's record. It creates its actor if the position is empty.</summary>
public sealed class MotionEventTask : StoryTask
{
    /// <summary>
    /// Serves as the unit id of a task that only removes an actor.
    /// </summary>
    public const int NotExisted = -1;

    private const string WrongUnitType = "ユニットのタイプが正しくありません";

    private int _positionId;
    private StoryUnitType _unitType;
    private int _unitId;
    private MotionEventType _eventType;
    private readonly MotionEventOption? _option;
    private readonly PartySpecContainer _partyContainer = new();
    private readonly EnemySpecContainer _enemyContainer = new();
    private readonly ActorSpecContainer _actorContainer = new();

    [NotSaved]
    private Routine? _delayRoutine;

    public int PositionId => _positionId;
    public StoryUnitType UnitType => _unitType;
    public int UnitId => _unitId;
    public MotionEventType EventType => _eventType;
    public MotionEventOption? Option => _option;

    public static MotionEventTask CreateDestroyTask(int positionId)
    {
        // The Party type is only a filler here, since Execute creates no actor for DestroySS.
        var task = new MotionEventTask();
        task.Set(positionId, StoryUnitType.Party, NotExisted, MotionEventType.DestroySS);
        return task;
    }

    public void Set(int positionId, StoryUnitType unitType, int unitId, MotionEventType eventType)
    {
        SetUnit(unitType, unitId);
        (_positionId, _eventType) = (positionId, eventType);
    }

    public void SetUnit(StoryUnitType unitType, int unitId)
    {
        (_unitType, _unitId) = (unitType, unitId);
        // Only the matching container receives the id. An unknown type logs an error, but the type
        // and id are already stored.
        Action<int> setReference = unitType switch
        {
            StoryUnitType.Party => _partyContainer.Set,
            StoryUnitType.Enemy => _enemyContainer.Set,
            StoryUnitType.Actor => _actorContainer.Set,
            _ => _ => Game.Current.Log.Error(WrongUnitType),
        };
        setReference(unitId);
    }

    public UnitSpecForm? GetForm()
    {
        switch (_unitType)
        {
            case StoryUnitType.Party:
                return _partyContainer.Form;
            case StoryUnitType.Enemy:
                return _enemyContainer.Form;
            case StoryUnitType.Actor:
                return _actorContainer.Form;
            default:
                Game.Current.Log.Error(WrongUnitType);
                return null;
        }
    }

    public override void Execute()
    {
        var stage = StorySSHelper.Instance;
        var unit = stage.Find(_positionId);
        // ReplaceSS creates an actor even if the position is taken, so old and new share it until
        // the old one has left. DestroySS on an empty position creates nothing.
        if (_eventType == MotionEventType.ReplaceSS || unit is null && _eventType != MotionEventType.DestroySS)
            unit = stage.Create(_positionId, _unitType, _unitId, GetForm());

        // The actor already exists at this point, so a new one stands on the stage during the
        // delay.
        if (_option is { Delay: > 0 })
            _delayRoutine = stage.DelaySecond(_option.Delay, Run);
        else
            Run();

        // OnComplete is read when Run starts, so a delayed run uses the callback as it is after
        // the wait.
        void Run() => stage.ExecuteMotionEvent(unit, _eventType, OnComplete, _option);
    }

    /// <summary>
    /// The stage's cancel handlers call this before Complete; otherwise the waiting instruction
    /// would still start after the cancel. Without a delay it does nothing.
    /// </summary>
    public void CancelDelay()
    {
        _delayRoutine?.Stop();
        _delayRoutine = null;
    }
}
