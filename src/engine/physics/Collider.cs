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
    private int _layer;
    private bool _isTrigger;
    private bool _isAttached;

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

    private Outline OutlineInBody => Outline.From(Body?.Position ?? default);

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

    /// <summary>Joins the nearest body, or the static walls. Only a solid collider gets a fixture in the physics library.</summary>
    internal void Attach()
    {
        if (!IsRunning || _isAttached)
            return;
        _isAttached = true;
        Body = Object.InParents<Body>();
        Body?.Shape.Add(this);
        if (_isTrigger)
            return;
        _outline = OutlineInBody;
        _fixture = new Fixture(_outline.ToShape()) { Tag = this, Friction = 0 };
        (Body?.Simulated ?? Game.Physics.Walls).Add(_fixture);
        ApplyLayer();
        Body?.RestoreMass();
    }

    internal void Detach()
    {
        if (!_isAttached)
            return;
        var (fixture, body) = (_fixture, Body);
        (_fixture, _isAttached) = (null, false);
        body?.Shape.Remove(this);
        // A destroyed body removes its own fixtures.
        if (fixture is not null && body is not { IsDestroyed: true })
        {
            fixture.Body.Remove(fixture);
            body?.RestoreMass();
        }
        Game.Physics.EndOverlaps(this);
    }

    /// <summary>Applies changes made since the last physics step. Returns true if the shape changed.</summary>
    internal bool ApplyChanges()
    {
        if (_fixture is null)
            return false;
        if (_layer != Object.Layer)
            ApplyLayer();

        var outline = OutlineInBody;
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
            return new Outline(Object.ToWorld(new Vector3(Offset, 0)).AsVector2(), default, 0, Radius * scale);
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
                Object.ToWorld(new Vector3(Offset, 0)).AsVector2(),
                Size / 2 * new Vector2(right.Length(), up.Length()), MathF.Atan2(right.Y, right.X), -1);
        }
    }

    private static Matrix3x2 Flatten(Matrix4x4 world) => new(world.M11, world.M12, world.M21, world.M22, 0, 0);
}
