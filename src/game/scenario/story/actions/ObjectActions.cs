using System.Numerics;
using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>An action on the prop with a label. It does nothing if there is no such prop.</summary>
public abstract class ObjectAction : InstantAction
{
    protected readonly string _label = "";

    protected StoryObject? Prop => StoryObjectHelper.Instance.Find(_label);
}

public sealed class ObjectCreate : ObjectAction
{
    private readonly Vector3 _position;
    private readonly StoryObjectContainer _storyObject = new();

    protected override void Execute() => StoryObjectHelper.Instance.Create(_label, _position, _storyObject.Form!);
}

public sealed class ObjectDestroy : ObjectAction
{
    protected override void Execute() => StoryObjectHelper.Instance.Destroy(Prop);
}

public sealed class ObjectConfigure : ObjectAction
{
    private readonly float _scale = 1;

    protected override void Execute() => Prop?.Controller.SetScale(_scale);
}

public sealed class ObjectFlip : ObjectAction
{
    private readonly bool _isLeft;

    protected override void Execute() => Prop?.Controller.Flip(reverse: !_isLeft);
}

public sealed class ObjectMove : ObjectAction
{
    private readonly Vector3 _position;

    protected override void Execute() => Prop?.SetLocalPosition(_position);
}

public sealed class DestroyAllObjects : InstantAction
{
    protected override void Execute() => StoryObjectHelper.Instance.DestroyAllObjects();
}

public sealed class ObjectPlay : WaitingForCompletionAction
{
    private readonly string _label = "";
    private readonly string _animation = "";
    private readonly bool _loop;
    private readonly bool _goesToNextImmediately;
    private readonly float _delay;
    private readonly string _nextIdle = "";

    protected override void Execute(Action completion)
    {
        var prop = StoryObjectHelper.Instance.Find(_label);
        prop?.Controller.SetNextIdle(_nextIdle);
        if (_delay > 0)
            StorySSHelper.Instance.DelaySecond(_delay, Play);
        else
            Play();
        if (_goesToNextImmediately)
            completion();

        void Play()
        {
            if (prop.IsAlive())
                prop.Play(_animation, _loop, completion);
            else
                completion();
        }
    }
}
