using System.Numerics;

namespace Orvane.Stories;

/// <summary>A strip of two backgrounds: the current one and, to its right, the next.</summary>
public sealed class StoryBgView : Component
{
    private const double SlideSeconds = 1.5;

    private readonly GameObject _bgs = null!;
    private readonly Picture _current = null!;
    private readonly Picture _next = null!;

    public void SetBg(Sprite? sprite) => Show(_current, sprite);

    /// <summary>Slides the next background in. A second call during the slide replaces the completion.</summary>
    public void ShowNext(Sprite? sprite, Action completion)
    {
        Show(_next, sprite);
        Tween.Move(_bgs, new Vector3(-_current.Object.Rectangle!.Width, 0, 0), SlideSeconds, Ease.InOutCubic, end: () =>
        {
            SetBg(sprite);
            Show(_next, null);
            _bgs.LocalPosition = Vector3.Zero;
            completion();
        });
    }

    private static void Show(Picture picture, Sprite? sprite)
    {
        picture.Sprite = sprite;
        picture.Object.ActiveSelf = sprite is not null;
    }
}
