using System.Numerics;

namespace Orvane.Battles;

/// <summary>The launcher's cup and its two bands. The cup follows the pull and springs back on release.</summary>
public sealed class Sling : Component
{
    /// <summary>The cup's travel at full pull.</summary>
    private const float MaxTravel = 1.1f;

    // An underdamped spring.
    private const float Stiffness = 1500;
    private const float Damping = 16;

    private readonly GameObject _cup = null!;

    /// <summary>From the tips of the fork to the cup. A band is one unit long at a scale of 1.</summary>
    private readonly GameObject[] _bands = null!;

    /// <summary>Horizontal distance from the cup's centre to where each band attaches.</summary>
    private readonly float _grip = 0.5f;

    private UnitSpawner? _spawner;
    private Vector2 _position;
    private Vector2 _speed;

    protected override void OnLate()
    {
        _spawner ??= Object.Get<UnitSpawner>()!;
        var pull = _spawner.Pull * MaxTravel;
        if (pull != Vector2.Zero)
        {
            (_position, _speed) = (pull, default);
        }
        else
        {
            var seconds = (float)Math.Min(Time.GameDelta, 1 / 50.0);
            _speed += (-Stiffness * _position - Damping * _speed) * seconds;
            _position += _speed * seconds;
        }
        _cup.LocalPosition = new Vector3(_position, 0);
        for (var i = 0; i < _bands.Length; i++)
            StretchBand(_bands[i], _position + new Vector2(i == 0 ? -_grip : _grip, 0));
    }

    private static void StretchBand(GameObject band, Vector2 to)
    {
        var offset = to - new Vector2(band.LocalPosition.X, band.LocalPosition.Y);
        band.LocalScale = new Vector3(1, offset.Length(), 1);
        band.LocalAngle = float.RadiansToDegrees(MathF.Atan2(offset.Y, offset.X)) + 90;
    }
}
