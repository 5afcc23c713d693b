using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Orvane.Stories.Units;

namespace Orvane.Stories;

/// <summary>
/// The stage director: creates and removes the actors and carries out their instructions. Points are in stage space, the local space
/// of the actors' parent. A completion may run before the call returns, and more than once.
/// </summary>
public sealed class StorySSHelper : Component
{
    public const float AppearDistanceY = 550;
    public const float HorizontalPositionOfStageWing = 500;

    private static readonly LiveInstance<StorySSHelper> Live = new();

    private readonly GameObject _storyUnitRoot = null!;

    /// <summary>Position ids start at 1.</summary>
    private readonly RootPositionData[] _rootPositions = null!;

    /// <summary>In creation order.</summary>
    private readonly List<StoryUnit> _storyUnits = [];

    public static StorySSHelper Instance => Live.Value ?? throw new InvalidOperationException("No story is open.");

    public void Initialize() => Live.Value = this;

    public StoryUnit? Find(int positionId) => _storyUnits.Find(unit => unit.PositionId == positionId);

    public StoryUnit[] FindAll() => [.. _storyUnits];

    /// <summary>Creates an actor at its home point, facing the centre. Returns null for an unknown type.</summary>
    public StoryUnit? Create(int positionId, StoryUnitType type, int unitId, UnitSpecForm? form)
    {
        StoryUnit? unit = type switch
        {
            StoryUnitType.Party => StoryUnit.Create<PartyUnit>(_storyUnitRoot, positionId, unitId, form),
            StoryUnitType.Enemy => StoryUnit.Create<EnemyUnit>(_storyUnitRoot, positionId, unitId, form),
            StoryUnitType.Actor => StoryUnit.Create<ActorUnit>(_storyUnitRoot, positionId, unitId, form),
            _ => null,
        };
        if (unit is not null)
            _storyUnits.Add(unit);
        return unit;
    }

    public void Destroy(StoryUnit? unit)
    {
        if (unit is not null && _storyUnits.Remove(unit))
            unit.Object.Destroy();
    }

    public void DestroyAllMotions() => Array.ForEach(FindAll(), Destroy);

    public void DestroyDyingUnits() => _storyUnits.FindAll(unit => unit.WillDestroy).ForEach(Destroy);

    /// <summary>Runs one instruction. One that lacks its actor or its option is logged and completes at once.</summary>
    public void ExecuteMotionEvent(StoryUnit? unit, MotionEventType type, Action? completion, MotionEventOption? option = null)
    {
        if (type is MotionEventType.None or MotionEventType.DestroySS)
        {
            if (type == MotionEventType.DestroySS)
                Destroy(unit);
            completion?.Invoke();
        }
        else if (IsPresent(unit, completion) && !TryStart(unit, type, completion, option))
        {
            if (!TryApply(unit, type, option))
                Game.Log.Error($"The stage instruction {type} is unknown or needs an option.");
            completion?.Invoke();
        }
    }

    /// <summary>Walks an actor to a point, or puts it there at once.</summary>
    public void Move(StoryUnit? unit, Vector3 point, bool immediately, Action? completion, MotionEventOption? option = null)
    {
        if (!IsPresent(unit, completion))
            return;
        if (option is not null)
        {
            unit.SetWalkMotion(option.AnimationName);
            unit.SetSpeed(option.Speed);
            unit.Controller.SetNextIdle(option.NextIdle);
        }
        if (immediately)
            unit.SetLocalPosition(point);
        else
            unit.StartMove(GetWorldPos(point), completion);
        unit.Controller.PlayWalkMotion();
        if (immediately)
            completion?.Invoke();
    }

    public void Warp(StoryUnit? unit, Vector3 point, Action? completion) => Move(unit, point, immediately: true, completion);

    /// <inheritdoc cref="StorySS.Play"/>
    public void Play(StoryUnit? unit, string motion, bool loop, Action? completion)
    {
        if (IsPresent(unit, completion))
            unit.Play(motion, loop, completion);
    }

    /// <summary>Turns an actor towards the centre of the stage.</summary>
    public void SetFlipped(StoryUnit unit) => unit.Flip(reverse: IsFlippedPosition(unit.PositionId));

    public Routine DelaySecond(float seconds, Action completion) => Start(DelayRoutine(seconds, completion));

    /// <summary>The callback that cuts a task short, or null if its instruction runs on after the line is read.</summary>
    public Action? CancelMotionEvent(MotionEventTask task) =>
        task.EventType == MotionEventType.PlayAnimation ? () => OnPlayCancel(task)
        : GetTargetPos(task.EventType, task.PositionId) is { } target ? () => OnMoveCancel(task, target)
        : null;

    public Vector3 GetHomePosition(int positionId) => _rootPositions[positionId - 1].Home;

    public Vector3 GetOutsidePosition(int positionId) => _rootPositions[positionId - 1].OutsidePosition;

    public Vector3 GetWingPosition(int positionId, bool isLeft) =>
        GetHomePosition(positionId) with { X = isLeft ? -HorizontalPositionOfStageWing : HorizontalPositionOfStageWing };

    public Vector3 GetAbovePosition(int positionId) => GetHomePosition(positionId) + new Vector3(0, AppearDistanceY, 0);

    /// <summary>Characters face left unless they are flipped, so those on the left half are flipped to face the centre.</summary>
    public bool IsFlippedPosition(int positionId) => GetHomePosition(positionId).X < 0;

    private static IEnumerator<Wait> DelayRoutine(float seconds, Action completion)
    {
        yield return Wait.Seconds(seconds);
        completion();
    }

    /// <summary>Applies an instruction that takes no time. Returns false for any other.</summary>
    private static bool TryApply(StoryUnit unit, MotionEventType type, MotionEventOption? option)
    {
        switch (type)
        {
            case MotionEventType.WaitSS:
                unit.Controller.PlayIdleMotion();
                return true;
            case MotionEventType.ConfigureSS when option is not null:
                unit.Controller.SetScale(option.Scale);
                return true;
            case MotionEventType.SetNextIdle when option is not null:
                unit.Controller.SetNextIdle(option.NextIdle);
                return true;
            case MotionEventType.ClearNextIdle:
                unit.Controller.ClearNextIdle();
                return true;
            case MotionEventType.FlipLeft or MotionEventType.FlipRight:
                unit.Flip(reverse: type == MotionEventType.FlipRight);
                return true;
            case var _ when LoopMotions.Names.TryGetValue(type, out var motion):
                unit.Play(motion, loop: true, completion: null);
                return true;
            default:
                return false;
        }
    }

    private static void PlayAnimation(StoryUnit unit, MotionEventOption option, Action? completion)
    {
        if (option.Flip is "left" or "right")
            unit.Flip(reverse: option.Flip == "right");
        unit.Controller.SetNextIdle(option.NextIdle);
        unit.Play(option.AnimationName, option.Loop, completion);
        if (option is { Loop: false, Immediately: true })
            completion?.Invoke();
    }

    /// <summary>Starts an instruction that reports its own completion. Returns false for any other.</summary>
    private bool TryStart(StoryUnit unit, MotionEventType type, Action? completion, MotionEventOption? option)
    {
        switch (type)
        {
            case MotionEventType.PlayAnimation when option is not null:
                PlayAnimation(unit, option, completion);
                return true;
            case MotionEventType.MoveTo when option is not null:
                Move(unit, option.Position, option.Immediately, completion, option);
                return true;
            case MotionEventType.MoveToObject when option is not null:
                MoveToObject(unit, option, completion);
                return true;
        }
        if (GetTargetPos(type, unit.PositionId) is not { } target)
            return false;

        if (type == MotionEventType.ReplaceSS)
            SendOffPredecessor(unit, option);
        if (type is MotionEventType.MoveToStage or MotionEventType.ReplaceSS)
            unit.SetLocalPosition(GetOutsidePosition(unit.PositionId));
        else if (type == MotionEventType.MoveFromAbove)
            unit.SetLocalPosition(GetAbovePosition(unit.PositionId));
        Move(unit, target, immediately: false, completion, option);
        return true;
    }

    private void MoveToObject(StoryUnit unit, MotionEventOption option, Action? completion)
    {
        if (StoryObjectHelper.Instance.Find(option.Label) is not { } prop)
        {
            completion?.Invoke();
            return;
        }
        Move(unit, prop.Object.LocalPosition, immediately: false, completion, option);
        unit.SetTarget(prop);
    }

    private void SendOffPredecessor(StoryUnit successor, MotionEventOption? option)
    {
        if (_storyUnits.FindLast(unit => unit != successor && unit.PositionId == successor.PositionId) is not { } old)
            return;
        old.WillDestroy = true;
        Move(old, GetOutsidePosition(old.PositionId), immediately: false, () => Destroy(old), option);
    }

    private void OnMoveCancel(MotionEventTask task, Vector3 target)
    {
        // During the delay of a replacement, the old actor is not marked as leaving yet.
        if (task.EventType == MotionEventType.ReplaceSS)
        {
            foreach (var old in _storyUnits.FindAll(unit => unit.PositionId == task.PositionId).SkipLast(1))
                Destroy(old);
        }
        DestroyDyingUnits();
        Find(task.PositionId)?.SetLocalPosition(target);
        task.CancelDelay();
        task.Complete();
    }

    private void OnPlayCancel(MotionEventTask task)
    {
        DestroyDyingUnits();
        if (task.Option is not { Loop: true } && Find(task.PositionId) is { } unit)
        {
            unit.Controller.SetPriority(StoryUnitController.InitialPriority);
            unit.Controller.PlayIdleMotion();
        }
        task.CancelDelay();
        task.Complete();
    }

    /// <summary>Where a walk to one of a position's own points ends, or null for any other instruction.</summary>
    private Vector3? GetTargetPos(MotionEventType type, int positionId) => type switch
    {
        MotionEventType.MoveToStage or MotionEventType.MoveToRootPosition or MotionEventType.MoveFromAbove or MotionEventType.ReplaceSS =>
            GetHomePosition(positionId),
        MotionEventType.MoveToOutside => GetOutsidePosition(positionId),
        MotionEventType.MoveToLeftWing => GetWingPosition(positionId, isLeft: true),
        MotionEventType.MoveToRightWing => GetWingPosition(positionId, isLeft: false),
        _ => null,
    };

    private Vector3 GetWorldPos(Vector3 point) => _storyUnitRoot.Position + point * _storyUnitRoot.Scale;

    /// <summary>If the actor is missing, logs that and calls the completion, so that the story goes on.</summary>
    private bool IsPresent([NotNullWhen(true)] StoryUnit? unit, Action? completion)
    {
        if (unit.IsAlive())
            return true;
        Game.Log.Error($"Story action {StoryPlayer.Instance?.ActionId} has no actor at its position.");
        completion?.Invoke();
        return false;
    }
}
