using System.Numerics;

namespace Orvane;

/// <summary>The component of lab/ship: a ship, about 640 x 440 units, that floats up and down.</summary>
public sealed class ShipAnimation : Component
{
    private const float Amplitude = 9;
    private const float RadiansPerSecond = 2;

    private readonly GameObject _flipbookRoot = null!;

    private List<Picture> _pictures = [];
    private float _phase;

    public GameObject? Flipbook { get; private set; }

    public bool IsPlaying { get; set; } = true;

    /// <summary>Shows a ship in place of the previous one. Its record must have been requested with its dependencies.</summary>
    public void CreateFlipbook(ShipForm form)
    {
        Flipbook?.Destroy();
        Flipbook = form.flipbookPrefab.Asset!.Instantiate(_flipbookRoot);
        _pictures = Flipbook.AllInChildren<Picture>();
    }

    public void SetOpacity(float opacity)
    {
        foreach (var picture in _pictures)
            picture.Color = picture.Color.WithAlpha(opacity);
    }

    protected override void OnFrame()
    {
        if (!IsPlaying)
            return;
        _phase = (_phase + (float)Time.RealDelta * RadiansPerSecond) % MathF.Tau;
        _flipbookRoot.LocalPosition = new Vector3(0, Amplitude * MathF.Sin(_phase), 0);
    }
}
