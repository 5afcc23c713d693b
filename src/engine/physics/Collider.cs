using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;

namespace Orvane.Engine;

/// <summary>
/// A collision shape. It belongs to the nearest body on its object or an ancestor; without one it is a static wall. Changes to
/// its properties, the object's scale and its layer take effect at the next physics step.
/// </summary>
public abstract class Collider : Component
{
    private Fixture? _fixture;
    private Outline _outline;
    private Vector2 _origin;
    private int _layer;
    private bool _isTrigger;

    /// <summary>From the object's origin, in local units.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>A trigger reports contacts but does not block.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger == value)
                return;
            _isTrigger = value;
            // Reattach, so that current contacts end and begin again as the new kind.
            Detach();
            Attach();
        }
    }

    /// <summary>Restitution, 0 to 1. A contact uses the lower value of its two colliders.</summary>
    public float Bounciness { get; set; } = 1;

    public Body? Body { get; private set; }

    /// <summary>The shape in world coordinates.</summary>
    internal abstract Outline Outline { get; }

    /// <summary>Whether the collider contains a world point. Works without a physics step, so also for a new collider.</summary>
    public bool Contains(Vector2 point) => Outline.Contains(point);

    protected override void OnEnabled()
    {
        Game.Physics.Add(this);
        Attach();
    }

    protected override void OnDisabled()
    {
        Game.Physics.Remove(this);
        Detach();
    }

    /// <summary>Adds the fixture to the nearest body, or to the static walls.</summary>
    internal void Attach()
    {
        if (!IsRunning || _fixture is not null)
            return;
        Body = Object.InParents<Body>();
        _origin = Body is null ? default : Flat(Body.Object.Position);
        _outline = Outline.From(_origin);
        _fixture = new Fixture(_outline.ToShape()) { Tag = this, Friction = 0 };
        (Body?.Simulated ?? Game.Physics.Walls).Add(_fixture);
        _fixture.IsSensor = _isTrigger;
        ApplyLayer();
        if (Body is null)
            return;
        Body.Shape.Add(this);
        Body.RestoreMass();
    }

    internal void Detach()
    {
        if (_fixture is not { } fixture)
            return;
        _fixture = null;
        // A destroyed body has already removed its fixtures.
        if (Body is { IsDestroyed: true })
            return;
        fixture.Body.Remove(fixture);
        if (Body is null)
            return;
        Body.Shape.Remove(this);
        Body.RestoreMass();
    }

    /// <summary>Applies changes made since the last physics step. Returns true if the shape changed.</summary>
    internal bool ApplyChanges()
    {
        if (_fixture is null)
            return false;
        if (_layer != Object.Layer)
            ApplyLayer();

        var outline = Outline.From(Body is null ? default : Flat(Body.Object.Position));
        if (outline.IsCloseTo(_outline))
            return false;
        _outline = outline;
        outline.Reshape(_fixture.Shape);
        return true;
    }

    private void ApplyLayer()
    {
        _layer = Object.Layer;
        _fixture!.CollidesWith = (Category)Game.Physics.Layers.MaskOf(_layer);
        _fixture.CollisionCategories = (Category)(1 << _layer);
    }

    internal static Vector2 Flat(Vector3 position) => new(position.X, position.Y);
}

[Element("CircleCollider")]
public sealed class CircleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    internal override Outline Outline
    {
        get
        {
            var world = Object.World;
            var scale = MathF.Max(new Vector2(world.M11, world.M12).Length(), new Vector2(world.M21, world.M22).Length());
            return new Outline(Flat(Object.ToWorld(new Vector3(Offset, 0))), default, 0, Radius * scale);
        }
    }
}

[Element("BoxCollider")]
public sealed class BoxCollider : Collider
{
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>In degrees, counter-clockwise, added to the object's rotation.</summary>
    public float Angle { get; set; }

    internal override Outline Outline
    {
        get
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Angle));
            var right = Vector2.TransformNormal(new Vector2(cos, sin), Flatten(Object.World));
            var up = Vector2.TransformNormal(new Vector2(-sin, cos), Flatten(Object.World));
            return new Outline(
                Flat(Object.ToWorld(new Vector3(Offset, 0))),
                Size / 2 * new Vector2(right.Length(), up.Length()), MathF.Atan2(right.Y, right.X), -1);
        }
    }

    private static Matrix3x2 Flatten(Matrix4x4 world) => new(world.M11, world.M12, world.M21, world.M22, 0, 0);
}
