namespace Orvane;

/// <summary>Shakes a target in real time, then destroys its own object.</summary>
public sealed class ShakeScreen : TweenEffect
{
    public void Play(GameObject target, float x, float y, float time, Action? completion) =>
        Tween.Shake(target, x, y, time, clock: Clock.Real, end: () => OnComplete(completion));

    public override void OnComplete(Action? completion)
    {
        base.OnComplete(completion);
        Finish();
    }
}
