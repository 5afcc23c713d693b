using System.Numerics;

namespace Orvane.Battles.Shots;

/// <summary>Hits within a sequence of short-lived boxes.</summary>
public sealed class MultiColliderShot : Shot
{
    private int _idx;

    public IReadOnlyList<ShotStructure> Structures { get; set; } = [];

    protected override void OnFrame()
    {
        if (_idx >= Structures.Count || !Owner.IsMine || Structures[_idx].interval >= Age)
            return;
        var structure = Structures[_idx++];
        var box = new GameObject("box", Object)
        {
            LocalPosition = new Vector3(structure.position, 0),
            LocalAngle = structure.angle,
            Layer = Consts.ShotToEnemyLayer,
        };
        var collider = box.Add<BoxCollider>();
        collider.Size = structure.size;
        collider.IsTrigger = true;
        box.Destroy(structure.duration, Clock.Game);
    }

    public sealed class ShotStructure
    {
        public readonly Vector2 position;
        public readonly Vector2 size;

        /// <summary>Seconds after the shot's start.</summary>
        public readonly float interval;
        public readonly float duration;
        public readonly float angle;
    }
}

/// <summary>Hits within an expanding circle.</summary>
public sealed class CircularRangeShot : Shot
{
    public float radius;

    /// <summary>Seconds until the circle reaches its full radius.</summary>
    public float fullTime;

    /// <summary>Seconds after which it stops hitting.</summary>
    public float disabledTime;

    private CircleCollider? _collider;
    private float _initialRadius;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _collider = Object.Get<CircleCollider>();
        _initialRadius = _collider?.Radius ?? 0;
    }

    protected override void OnStep()
    {
        if (IBattle.Instance.IsPause || _collider is not { IsEnabled: true })
            return;
        if (Age > disabledTime)
            _collider.IsEnabled = false;
        else
            _collider.Radius = fullTime > 0 ? Math.Min(float.Lerp(_initialRadius, radius, Age / fullTime), radius) : radius;
    }
}

/// <summary>A shot that orbits its unit.</summary>
public sealed class SatelliteShot : Shot
{
    /// <summary>In degrees.</summary>
    public float Angle { get; set; }
    public float AngularVelocity { get; set; }
    public float Distance { get; set; }
    public float Speed { get; set; }

    protected override void OnStep()
    {
        if (!Owner.IsAlive())
        {
            Object.Destroy();
            return;
        }
        if (IBattle.Instance.IsPause)
            return;
        var pivot = Owner.Controller.PivotPosition;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Angle));
        Body.MoveTo(new Vector2(pivot.X, pivot.Y) + Distance * new Vector2(cos, sin));
        Angle += AngularVelocity * Speed * (float)Time.StepLength;
    }
}
