namespace Orvane;

/// <summary>Lets a popup bounce when it appears.</summary>
public sealed class PopupAnimation : ScaleAnimation
{
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Pulse(1.02f, 1.03f, 0.05, Clock.Real, ReversePopup);
    }

    private void ReversePopup() => Pulse(1.03f, 1, 0.1, Clock.Real);
}

/// <summary>Lets a dialog bounce when it appears.</summary>
public sealed class DialogAnimation : ScaleAnimation
{
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Pulse(1.02f, 1.04f, 0.05, Clock.Real, ReversePopup);
    }

    private void ReversePopup() => Pulse(1.04f, 1, 0.1, Clock.Real);
}

/// <summary>Lets everything bounce that stands directly on a popup's canvas, save what bears the tag "NoUIAnimation".</summary>
public sealed class PopupCanvasAnimation : Component
{
    protected override void OnCreated() => DialogCanvasAnimation.AddToChildren<PopupAnimation>(Object);
}

/// <summary>The same for dialogs.</summary>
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
