using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;

namespace Orvane.Engine;

/// <summary>
/// The part of an object that others touch. It belongs to the nearest body on its object or above it; without one it is a wall. Its
/// values, the object's scale and its layer may change at any time and count from the next physics step on.
/// </summary>
public abstract class Collider : Component
{
    private Fixture? _fixture;
    private Outline _outline;
    private Vector2 _origin;
    private int _layer;
    private bool _isTrigger;

    /// <summary>From the object's origin, in its own units.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>A trigger notices what it touches and stops nothing.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger == value)
                return;
            _isTrigger = value;
            // Who touches it now has touched something else before.
            Detach();
            Attach();
        }
    }

    /// <summary>How much of its speed a body keeps when it bounces off here, 0 to 1. Of two colliders the lower value counts.</summary>
    public float Bounciness { get; set; } = 1;

    public Body? Body { get; private set; }

    /// <summary>Where the collider is in the world.</summary>
    internal abstract Outline Outline { get; }

    /// <summary>Whether a world point lies inside. It needs no physics step, so it holds for what was made a moment ago.</summary>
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

    /// <summary>Takes its place on the body above it, or among the walls.</summary>
    internal void Attach()
    {
        if (!IsRunning || _fixture is not null)
            return;
        Body = Object.InParents<Body>();
        _origin = Body is null ? default : Flat(Body.Object.Position);
        _outline = Outline.From(_origin);
        _fixture = new Fixture(_outline.ToShape()) { Tag = this, Friction = 0 };
        (Body?.Solid ?? Game.Physics.Walls).Add(_fixture);
        _fixture.IsSensor = _isTrigger;
        TakeOverLayer();
        if (Body is null)
            return;
        Body.Shape.Add(this);
        Body.KeepMass();
    }

    internal void Detach()
    {
        if (_fixture is not { } fixture)
            return;
        _fixture = null;
        // A body that ended first has taken it along.
        if (Body is { IsDestroyed: true })
            return;
        fixture.Body.Remove(fixture);
        if (Body is null)
            return;
        Body.Shape.Remove(this);
        Body.KeepMass();
    }

    /// <summary>Takes over what has changed since the last physics step; true when the shape has.</summary>
    internal bool TakeOver()
    {
        if (_fixture is null)
            return false;
        if (_layer != Object.Layer)
            TakeOverLayer();

        var outline = Outline.From(Body is null ? default : Flat(Body.Object.Position));
        if (outline.IsCloseTo(_outline))
            return false;
        _outline = outline;
        outline.Reshape(_fixture.Shape);
        return true;
    }

    private void TakeOverLayer()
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

    /// <summary>In degrees, counter-clockwise, on top of the object's own turn.</summary>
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
