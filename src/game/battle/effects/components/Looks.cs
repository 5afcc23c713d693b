using Orvane.Assets;

namespace Orvane;

/// <summary>Sets the sorting layer and order of the object's graphic.</summary>
public sealed class RendererSort : Component
{
    private readonly int _sortingLayer;
    private readonly int _orderInLayer;

    protected override void OnCreated()
    {
        if (Object.Get<Graphic>() is not { } graphic)
            return;
        graphic.SortingLayer = _sortingLayer;
        graphic.SortingOrder = _orderInLayer;
    }
}

/// <summary>Advances particles in real time, so that they keep moving at time scale 0.</summary>
public sealed class RealTimeParticleAnimator : Component
{
    private ParticleSystem? _particleSystem;

    protected override void OnFirstFrame() => Start(Animate());

    private IEnumerator<Wait> Animate()
    {
        _particleSystem ??= Object.Get<ParticleSystem>();
        for (var last = Time.Real; ; last = Time.Real)
        {
            yield return Wait.Frame;
            _particleSystem?.Advance(Time.Real - last);
        }
    }
}

/// <summary>Shows a sprite animation and destroys its object after the duration; a duration of 0 keeps it.</summary>
public sealed class FlipbookEffectController : Component
{
    private readonly Template _prefab = null!;
    private readonly float _duration = 1;

    protected override void OnCreated()
    {
        _prefab.Instantiate(Object);
        if (_duration > 0)
            Call(Object.Destroy, _duration);
    }
}

/// <summary>A sequence of sprites.</summary>
public sealed class FrameAnimation : DataAsset
{
    public string path = "";
    public Frame[] frames = [];

    public sealed class Frame
    {
        /// <summary>In seconds.</summary>
        public float duration;
        public SpriteContainer sprite = new();
    }
}
