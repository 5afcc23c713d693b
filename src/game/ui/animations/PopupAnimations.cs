namespace Orvane;

/// <summary>Base class of components that bounce their object once when it appears.</summary>
public abstract class BounceAnimation(float top) : ScaleAnimation
{
    protected override void OnFirstFrame()
    {
        // An object with an animator already has an opening animation.
        if (Object.Get<Animator>() is not null)
            return;
        base.OnFirstFrame();
        Pulse(1.02f, top, 0.05, Clock.Real, ReversePopup);
    }

    private void ReversePopup() => Pulse(top, 1, 0.1, Clock.Real);
}

public sealed class PopupAnimation() : BounceAnimation(top: 1.03f);

public sealed class DialogAnimation() : BounceAnimation(top: 1.04f);

/// <summary>Bounces each direct child of a popup's canvas, except those tagged "NoUIAnimation".</summary>
public sealed class PopupCanvasAnimation : Component
{
    protected override void OnCreated() => DialogCanvasAnimation.AddToChildren<PopupAnimation>(Object);
}

/// <summary>Bounces each direct child of a dialog's canvas, except those tagged "NoUIAnimation".</summary>
public sealed class DialogCanvasAnimation : Component
{
    public const string NoUIAnimationTag = "NoUIAnimation";

    protected override void OnCreated() => AddToChildren<DialogAnimation>(Object);

    internal static void AddToChildren<T>(GameObject canvas)
        where T : Component
    {
        foreach (var child in canvas.Children)
        {
            if (child.Tag != NoUIAnimationTag && child.Rectangle is not null)
                child.Add<T>();
        }
    }
}
