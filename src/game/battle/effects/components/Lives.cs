namespace Orvane;

/// <summary>Marks a component that returns its object to the pool when the effect has finished.</summary>
public interface IEffectLife;

/// <summary>Returns its object to the pool after a fixed time.</summary>
public sealed class DurationLife : Component, IEffectLife
{
    private readonly float _duration = 1;

    protected override void OnEnabled() => GameObjectPool.Destroy(this, _duration);
}

/// <summary>
/// Returns its object to the pool some time after its particles end. Falls back to <see cref="AnimatorLife"/> if it has no
/// particles.
/// </summary>
public sealed class ParticleLife : Component, IEffectLife
{
    private readonly float _duration;
    private ParticleSystem? _particle;

    protected override void OnCreated()
    {
        _particle ??= Object.InChildren<ParticleSystem>(includeInactive: true);
        if (_particle is not null || Object.Get<AnimatorLife>() is not null)
            return;
        Object.Add<AnimatorLife>();
        IsEnabled = false;
    }

    protected override void OnEnabled()
    {
        if (_particle is not null)
            GameObjectPool.Destroy(this, _particle.Duration + _duration);
    }
}

/// <summary>
/// Returns its object to the pool some time after its animation ends. Falls back to <see cref="ParticleLife"/> if it has no
/// animator.
/// </summary>
public sealed class AnimatorLife : Component, IEffectLife
{
    private readonly float _duration;
    private Animator? _animator;

    protected override void OnCreated()
    {
        _animator ??= Object.InChildren<Animator>(includeInactive: true);
        if (_animator is not null || Object.Get<ParticleLife>() is not null)
            return;
        Object.Add<ParticleLife>();
        IsEnabled = false;
    }

    protected override void OnFrame()
    {
        // The pool ignores repeated calls.
        if (_animator?.NormalizedTime >= 1)
            GameObjectPool.Destroy(this, _duration);
    }
}
