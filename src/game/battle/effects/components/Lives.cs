namespace Orvane;

/// <summary>Something that gives its object back to the pool when it has been seen.</summary>
public interface IEffectLife;

/// <summary>Gives its object back after some time.</summary>
public sealed class DurationLife : Component, IEffectLife
{
    private readonly float _duration = 1;

    protected override void OnEnabled() => GameObjectPool.Destroy(this, _duration);
}

/// <summary>Gives its object back when its particles have come and some time has passed. Without particles it leaves that to an animator.</summary>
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

/// <summary>Gives its object back when its animator has played through and some time has passed. Without one it leaves that to particles.</summary>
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
        // The pool ignores who asks again.
        if (_animator?.NormalizedTime >= 1)
            GameObjectPool.Destroy(this, _duration);
    }
}
