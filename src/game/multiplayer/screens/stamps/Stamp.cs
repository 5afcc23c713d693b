using System.Numerics;

namespace Orvane;

/// <summary>A stamp over a member's seat. It pops up, fades and destroys itself within one second.</summary>
public sealed class Stamp : Component
{
    private const float Rise = 10;
    private const double ScaleTime = 0.2;
    private const double FeedInTime = 0.5;
    private const double FeedOutDelay = 0.3;
    private const double FeedOutTime = 0.2;

    private readonly Picture _icon = null!;

    public void StartAnimation(Sprite icon)
    {
        _icon.Sprite = icon;
        UpdateAlpha(0);
        Tween.Move(Object, new Vector3(0, Rise, 0), ScaleTime, Ease.OutBack);
        Tween.Scale(Object, new Vector3(1.2f, 1.2f, 1), ScaleTime, Ease.OutBack);
        Tween.Value(this, 0, 1, FeedInTime, Ease.OutCirc, UpdateAlpha, end: FeedOut);
    }

    private void FeedOut() => Tween.Value(this, 1, 0, FeedOutTime, Ease.InExpo, UpdateAlpha, FeedOutDelay, end: () => Object.Destroy());

    private void UpdateAlpha(float alpha) => _icon.Color = Color.White.WithAlpha(alpha);
}
