/*
 * Lets a story create, move, animate and destroy actors on the stage. Most actions look up the
 * unit at their position when they execute and pass it to StorySSHelper with the completion
 * callback, which signals that the action is done. MotionCreate instead delegates to its own task,
 * and DestroyAllMotions needs neither position nor callback.
 */
using System.Numerics;
using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>An action on the actor at a position.</summary>
public abstract class ActorAction : WaitingForCompletionAction
{
    private readonly int _positionId;

    protected static StorySSHelper Stage => StorySSHelper.Instance;
    /// <summary>
    /// Looked up on each read, so an action sees whichever unit holds the position at that moment,
    /// or null if Find gives none.
    /// </summary>
    protected StoryUnit? Unit => Stage.Find(_positionId);
}

/// <summary>Creates the task's actor if its position is empty, then runs the task's instruction.</summary>
public sealed class MotionCreate : ActorAction
{
    private readonly MotionEventTask _motionEventTask = new();

    protected override void Execute(Action completion)
    {
        // The callback is registered before the task starts, so it is in place even if the task
        // completes at once.
        _motionEventTask.Regist(completion, onCancel: null);
        _motionEventTask.Execute();
    }
}

public sealed class MotionDestroy : ActorAction
{
    protected override void Execute(Action completion) => Stage.ExecuteMotionEvent(Unit, MotionEventType.DestroySS, completion);
}

public sealed class MotionMove : ActorAction
{
    private readonly Vector3 _position;
    private readonly bool _immediately;

    protected override void Execute(Action completion) => Stage.Move(Unit, _position, _immediately, completion);
}

public sealed class MotionWarp : ActorAction
{
    private readonly Vector3 _position;

    protected override void Execute(Action completion) => Stage.Warp(Unit, _position, completion);
}

public sealed class MotionPlay : ActorAction
{
    private readonly string _animation = "";
    private readonly bool _loop;

    protected override void Execute(Action completion) => Stage.Play(Unit, _animation, _loop, completion);
}

/// <summary>Runs several instructions without options. The action is done when the first of them completes.</summary>
public sealed class MotionEventExecuter : ActorAction
{
    private readonly MotionEventType[] _motionEvents = [];

    protected override void Execute(Action completion)
    {
        // An empty list becomes a single None instruction; otherwise the loop would not run and
        // the completion callback would be handed to nobody.
        foreach (var type in _motionEvents.DefaultIfEmpty(MotionEventType.None))
            Stage.ExecuteMotionEvent(Unit, type, completion);
    }
}

public sealed class DestroyAllMotions : InstantAction
{
    protected override void Execute() => StorySSHelper.Instance.DestroyAllMotions();
}
