using System.Numerics;

namespace Orvane;

/// <summary>Base class of animations that scale an object relative to its initial scale.</summary>
public abstract class ScaleAnimation : Component
{
    protected Vector3 _initialScale;

    protected override void OnFirstFrame() => _initialScale = Object.LocalScale;

    protected virtual void OnUpdateLocalScale(float value) => Object.LocalScale = _initialScale * value;

    protected void Pulse(float from, float to, double seconds, Clock clock, Action? end = null) =>
        Tween.Value(this, from, to, seconds, Ease.Linear, OnUpdateLocalScale, clock: clock, end: end);
}
