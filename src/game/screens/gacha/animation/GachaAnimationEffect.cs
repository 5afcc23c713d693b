namespace Orvane.GachaAnimations;

/// <summary>One layer of the draw animation: the machine, the pull ball or the opening capsule.</summary>
[Needs(typeof(FlipbookAnimation))]
public sealed class GachaAnimationEffect : Component
{
    public FlipbookAnimation FbAnimation => Object.Get<FlipbookAnimation>()!;
    public SpritePlayer Flipbook => Object.InChildren<SpritePlayer>(includeInactive: true)!;

    /// <summary>Activates the layer and routes the events of its motions to the handler.</summary>
    public void Show(Action<string> onEvent)
    {
        Object.ActiveSelf = true;
        Flipbook.EventPassed = onEvent;
    }

    public void Hide() => Object.ActiveSelf = false;

    public void Loop(string motion) => FbAnimation.Play(motion, loop: true, FlipbookAnimation.PlayLoop);

    /// <summary>Restarts a motion at one of its labels. The events before the label are not raised.</summary>
    public void JumpTo(string motion, string label)
    {
        var frame = FbAnimation.GetLabelFrame(motion, label);
        Flipbook.Stop();
        FbAnimation.Play(new FlipbookAnimation.AnimationParameter(motion, FlipbookAnimation.PlayAtOnce, frame), clearNextAnimation: true);
    }
}
