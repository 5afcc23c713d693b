/*
 * Scales the entry and its preferred layout size by the same factor, so the space reserved for it
 * grows with it.
 */
namespace Orvane;

/// <summary>Grows a new story log entry to full size, pushing its neighbours aside.</summary>
[Needs(typeof(LayoutElement))]
public sealed class StoryLogAnimation : ScaleAnimation
{
    public const float MinLayoutScale = 0.1f;

    private LayoutElement _layoutElement = null!;
    private float _initialWidth;
    private float _initialHeight;

    protected override void OnFirstFrame()
    {
        // Stores the initial scale, which the first update below multiplies.
        base.OnFirstFrame();
        _layoutElement = Object.Get<LayoutElement>()!;
        // Without a preferred size, the rectangle's size counts as full size; both are read before
        // the entry is shrunk.
        _initialWidth = _layoutElement.PreferredWidth ?? Object.Rectangle!.Width;
        _initialHeight = _layoutElement.PreferredHeight ?? Object.Rectangle!.Height;
        OnUpdateLocalScale(MinLayoutScale);
        Pulse(MinLayoutScale, 1, 0.1, RootClock.Of(this));
    }

    protected override void OnUpdateLocalScale(float value)
    {
        base.OnUpdateLocalScale(value);
        _layoutElement.PreferredWidth = _initialWidth * value;
        _layoutElement.PreferredHeight = _initialHeight * value;
    }
}
