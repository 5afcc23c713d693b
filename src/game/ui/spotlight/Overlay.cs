using System.Numerics;

namespace Orvane.Commons;

/// <summary>A camera above all screens and popups for the tutorial's markers. It is off while nothing is attached.</summary>
public sealed class Overlay : Component
{
    private static readonly LiveInstance<Overlay> Live = new();

    private readonly Camera _camera = null!;
    private readonly HashSet<GameObject> _overlayTargets = [];

    public static Overlay? Instance => Live.Value;

    public Camera Camera => _camera;

    /// <summary>The point of the overlay that lies over an object of any screen.</summary>
    public Vector3 PositionOver(GameObject target)
    {
        Game.Drawing.TryGetScreenPosition(target, out var point);
        return _camera.ScreenToWorld(point);
    }

    public void AttachOverlay(GameObject target)
    {
        _camera.IsEnabled = true;
        _overlayTargets.Add(target);
        target.SetParent(Object, keepWorldTransform: false);
    }

    /// <summary>The caller destroys the target.</summary>
    public void DetachOverlay(GameObject target)
    {
        if (_overlayTargets.Remove(target) && _overlayTargets.Count == 0)
            _camera.IsEnabled = false;
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        _camera.IsEnabled = false;
    }
}
