using System.Numerics;

namespace Orvane.Commons;

/// <summary>
/// Shows a sparkle at every touch, above everything else. It reuses the oldest of a few instances and destroys them when
/// disabled.
/// </summary>
public sealed class TapEffect : Component
{
    public const int MaxEffectCount = 5;

    private static readonly LiveInstance<TapEffect> Live = new();

    private readonly Template _prefab = null!;
    private readonly Queue<GameObject> _effects = [];
    private Camera _camera = null!;

    public static TapEffect? Instance => Live.Value;

    public void CameraOn() => _camera.IsEnabled = true;

    /// <summary>Shows a sparkle at a world position.</summary>
    public GameObject Generate(Vector3 position)
    {
        GameObject effect;
        if (_effects.Count < MaxEffectCount)
        {
            effect = _prefab.Instantiate(Object);
        }
        else
        {
            effect = _effects.Dequeue();
            effect.ActiveSelf = false;
        }
        effect.Position = position;
        effect.ActiveSelf = true;
        return effect;
    }

    public void Terminate()
    {
        while (_effects.TryDequeue(out var effect))
            effect.Destroy();
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        _camera = Object.Get<Camera>()!;
        // Preload the effect so that the first touch does not read files.
        Generate(Vector3.Zero).ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        if (Game.Input.WentDown)
            _effects.Enqueue(Generate(_camera.ScreenToWorld(Game.Input.Position, distance: 10)));
    }

    protected override void OnDisabled() => Terminate();
}
