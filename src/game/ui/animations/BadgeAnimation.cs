namespace Orvane;

/// <summary>Pulses a badge twice, pauses, and repeats.</summary>
public sealed class BadgeAnimation : ScaleAnimation
{
    private int _animationCount;
    private Clock _clock;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _clock = RootClock.Of(this);
        MoveBadge();
    }

    private void MoveBadge()
    {
        var isPair = _animationCount > 0 && _animationCount % 2 == 0;
        _animationCount++;
        Pulse(1, 1.08f, 0.2, _clock, ReverseBadge, delay: isPair ? 0.5 : 0);
    }

    private void ReverseBadge() => Pulse(1.08f, 1, 0.16, _clock, MoveBadge);
}
