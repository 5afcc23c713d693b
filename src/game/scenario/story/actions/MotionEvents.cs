using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>Gives one stage instruction to the actor at a position.</summary>
public abstract class MotionEvent(MotionEventType type) : WaitingForCompletionAction
{
    private readonly int _positionId;

    [NotSaved]
    private readonly MotionEventType _type = type;

    [field: NotSaved]
    protected StoryUnit? Unit { get; private set; }

    protected virtual MotionEventOption? Option => null;

    protected override void Prepare() => Unit = StorySSHelper.Instance.Find(_positionId);

    protected override void Execute(Action completion) => StorySSHelper.Instance.ExecuteMotionEvent(Unit, _type, completion, Option);
}

public abstract class OptionalMotionEvent(MotionEventType type) : MotionEvent(type)
{
    private readonly MotionEventOption? _option;

    protected override MotionEventOption? Option => _option;
    protected override float Delay => _option?.Delay ?? 0;
}

public abstract class WalkingMotionEvent(MotionEventType type) : OptionalMotionEvent(type);

public sealed class WaitSS() : MotionEvent(MotionEventType.WaitSS);

public sealed class DestroySS() : MotionEvent(MotionEventType.DestroySS);

public sealed class FlipLeft() : MotionEvent(MotionEventType.FlipLeft);

public sealed class FlipRight() : MotionEvent(MotionEventType.FlipRight);

public sealed class ConfigureSS() : OptionalMotionEvent(MotionEventType.ConfigureSS);

public sealed class SetNextIdle() : OptionalMotionEvent(MotionEventType.SetNextIdle);

public sealed class PlayAnimation() : OptionalMotionEvent(MotionEventType.PlayAnimation);

public sealed class MoveToObject() : OptionalMotionEvent(MotionEventType.MoveToObject);

public sealed class MoveTo() : OptionalMotionEvent(MotionEventType.MoveTo);

public sealed class MoveToStage() : WalkingMotionEvent(MotionEventType.MoveToStage);

public sealed class MoveToOutside() : WalkingMotionEvent(MotionEventType.MoveToOutside);

public sealed class MoveToRootPosition() : WalkingMotionEvent(MotionEventType.MoveToRootPosition);

public sealed class MoveToLeftWing() : WalkingMotionEvent(MotionEventType.MoveToLeftWing);

public sealed class MoveToRightWing() : WalkingMotionEvent(MotionEventType.MoveToRightWing);

public sealed class MoveFromAbove() : WalkingMotionEvent(MotionEventType.MoveFromAbove);

public sealed class ClearNextIdle() : MotionEvent(MotionEventType.ClearNextIdle)
{
    protected override void BeforeNextAction()
    {
        if (Unit.IsAlive())
            Unit.Controller.PlayIdleMotion();
    }
}

/// <summary>Brings a new actor to a position while the one standing there walks out.</summary>
public sealed class ReplaceSS() : MotionEvent(MotionEventType.ReplaceSS)
{
    private readonly MotionEventTask _motionEventTask = new();

    protected override void Execute(Action completion)
    {
        _motionEventTask.Regist(completion, onCancel: null);
        _motionEventTask.Execute();
    }
}
