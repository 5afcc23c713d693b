namespace Orvane;

/// <summary>Pulses a badge twice, pauses, and repeats. It uses one looping tween, so that an idle screen allocates nothing.</summary>
public sealed class BadgeAnimation : ScaleAnimation
{
    private const float Peak = 1.08f;
    private const float Growing = 0.2f;
    private const float Shrinking = 0.16f;
    private const float Beat = Growing + Shrinking;
    private const float Period = 2 * Beat + 0.5f;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Tween.Value(this, 0, Period, Period, Ease.Linear, Show, loop: LoopType.Loop, clock: RootClock.Of(this));
    }

    private void Show(float seconds)
    {
        var inBeat = seconds < 2 * Beat ? seconds % Beat : 0;
        OnUpdateLocalScale(float.Lerp(1, Peak, Math.Min(inBeat / Growing, (Beat - inBeat) / Shrinking)));
    }
}
