using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Animates a value over a given time. It updates once per frame, the last time with the exact end value, and then calls its end
/// callback, which may start another tween. It pauses while its object is inactive, and stops without the callback when the
/// object or the callback's component is destroyed. A coroutine that yields a tween resumes when the tween ends for any reason.
/// </summary>
public sealed class Tween : Wait
{
    private readonly Action<float> _apply;
    private readonly Timing _timing;
    private readonly Component? _owner;
    private double _elapsed;
    private double _now;

    private Tween(GameObject target, Component? owner, object role, Action<float> apply, Timing timing)
    {
        Target = target;
        Role = role;
        _owner = owner ?? timing.End?.Target as Component;
        _apply = apply;
        _timing = timing;
        _elapsed = -timing.Delay;
        _now = target.Game.Time.Now(timing.Clock);
        HasEnded = !IsOwned;
        if (!HasEnded)
            Tweens.Running.Value.Add(this);
    }

    public bool HasEnded { get; private set; }

    internal GameObject Target { get; }

    /// <summary>Identifies what the tween animates. A new tween replaces one with the same target and role.</summary>
    internal object Role { get; }

    /// <summary>Whether the tween is running towards an end, as opposed to looping or paused.</summary>
    internal bool IsTransition => !HasEnded && _timing.Loop == LoopType.None && Target.IsActive;

    private bool IsOwned => Target.IsAlive() && _owner is not { IsDestroyed: true };

    /// <summary>Passes the animated value to a callback. A newer tween with the same callback replaces this one.</summary>
    public static Tween Value(
        Component owner, float from, float to, double seconds, Ease ease, Action<float> update,
        double delay = 0, LoopType loop = LoopType.None, Clock clock = Clock.Game, Action? end = null) =>
        new(owner.Object, owner, update, part => update(float.Lerp(from, to, part)), new Timing(seconds, ease, delay, loop, clock, end));

    /// <inheritdoc cref="Value(Component, float, float, double, Ease, Action{float}, double, LoopType, Clock, Action)"/>
    public static Tween Value(
        Component owner, Vector2 from, Vector2 to, double seconds, Ease ease, Action<Vector2> update,
        double delay = 0, LoopType loop = LoopType.None, Clock clock = Clock.Game, Action? end = null) =>
        new(owner.Object, owner, update, part => update(Vector2.Lerp(from, to, part)), new Timing(seconds, ease, delay, loop, clock, end));

    /// <summary>
    /// Moves an object in local or world coordinates, starting from its position at the end of the delay. An explicit start is
    /// applied immediately. A newer move replaces this one.
    /// </summary>
    public static Tween Move(
        GameObject target, Vector3 to, double seconds, Ease ease = Ease.OutExpo, Vector3? from = null, bool inWorld = false,
        double delay = 0, LoopType loop = LoopType.None, Clock clock = Clock.Game, Action? end = null)
    {
        if (from is { } start)
            Place(start);
        return new Tween(target, null, nameof(Move), Apply, new Timing(seconds, ease, delay, loop, clock, end));

        void Apply(float part)
        {
            from ??= inWorld ? target.Position : target.LocalPosition;
            Place(Vector3.Lerp(from.Value, to, part));
        }

        void Place(Vector3 place)
        {
            if (inWorld)
                target.Position = place;
            else
                target.LocalPosition = place;
        }
    }

    /// <summary>Scales an object, like <see cref="Move"/>. A newer scale tween replaces this one.</summary>
    public static Tween Scale(
        GameObject target, Vector3 to, double seconds, Ease ease = Ease.OutExpo, Vector3? from = null,
        double delay = 0, LoopType loop = LoopType.None, Clock clock = Clock.Game, Action? end = null)
    {
        if (from is { } start)
            target.LocalScale = start;
        return new Tween(target, null, nameof(Scale), Apply, new Timing(seconds, ease, delay, loop, clock, end));

        void Apply(float part)
        {
            from ??= target.LocalScale;
            target.LocalScale = Vector3.Lerp(from.Value, to, part);
        }
    }

    /// <summary>
    /// Shakes an object by up to the given distances, decaying to zero. Shakes add up and do not change the object's position.
    /// </summary>
    public static Tween Shake(
        GameObject target, float x, float y, double seconds, double delay = 0, Clock clock = Clock.Game, Action? end = null)
    {
        var shake = new Shake(new Vector2(x, y), Tweens.Running.Value.Random);
        return new Tween(target, null, shake, shake.Apply, new Timing(seconds, Ease.Linear, delay, LoopType.None, clock, end));
    }

    public static bool IsRunningOn(GameObject target) => Tweens.Running.Value.On(target).Any();

    /// <summary>Stops all tweens of an object without calling their end callbacks.</summary>
    public static void StopAllOn(GameObject target)
    {
        foreach (var tween in Tweens.Running.Value.On(target))
            tween.Stop();
    }

    /// <summary>Like <see cref="StopAllOn"/>, including the object's descendants.</summary>
    public static void StopAllWithin(GameObject target)
    {
        foreach (var tween in Tweens.Running.Value.Within(target))
            tween.Stop();
    }

    /// <summary>Stops at the current value without calling the end callback.</summary>
    public void Stop() => HasEnded = true;

    protected internal override bool IsOver(Time time) => HasEnded;

    internal void Advance(Time time)
    {
        var now = time.Now(_timing.Clock);
        var passed = now - _now;
        _now = now;
        if (!IsOwned)
        {
            Stop();
            return;
        }
        if (!Target.IsActive)
            return;

        // The tolerance keeps rounding errors in summed frame times from adding a frame.
        const double epsilon = 1e-9;
        _elapsed += passed;
        if (_elapsed < -epsilon)
            return;
        if (_timing.Loop != LoopType.None || _elapsed < _timing.Seconds - epsilon)
        {
            _apply(_timing.Ease.At(_timing.ProgressAt(Math.Max(0, _elapsed))));
            return;
        }
        _apply(1);
        if (HasEnded)
            return;
        HasEnded = true;
        _timing.End?.Invoke();
    }

    private sealed record Timing(double Seconds, Ease Ease, double Delay, LoopType Loop, Clock Clock, Action? End)
    {
        /// <summary>Normalised time, from 0 to 1, after the given number of seconds.</summary>
        public float ProgressAt(double elapsed)
        {
            if (Seconds <= 0)
                return 1;
            var rounds = elapsed / Seconds;
            return (float)(Loop switch
            {
                LoopType.Loop => rounds % 1,
                LoopType.PingPong => 1 - Math.Abs(1 - rounds % 2),
                _ => rounds,
            });
        }
    }
}
