using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Vector2 = System.Numerics.Vector2;

namespace Orvane.Engine;

/// <summary>A circle or, if the radius is negative, a rotated box.</summary>
internal readonly record struct Outline(Vector2 Center, Vector2 HalfSize, float Angle, float Radius)
{
    // The solver needs shapes with an area, even when an object is scaled to zero.
    private const float Smallest = 0.01f;

    public bool Contains(Vector2 point)
    {
        var offset = ToLocal(point);
        return Radius >= 0
            ? offset.LengthSquared() <= Radius * Radius
            : MathF.Abs(offset.X) <= HalfSize.X && MathF.Abs(offset.Y) <= HalfSize.Y;
    }

    public bool Overlaps(in Outline other) => (Radius >= 0, other.Radius >= 0) switch
    {
        (true, true) => Vector2.Distance(Center, other.Center) <= Radius + other.Radius,
        (true, false) => other.DistanceFromBox(Center) <= Radius,
        (false, true) => DistanceFromBox(other.Center) <= other.Radius,
        _ => !HasSeparatingAxis(other) && !other.HasSeparatingAxis(this),
    };

    public Outline From(Vector2 origin) => this with { Center = Center - origin };

    public bool IsCloseTo(Outline other) =>
        Vector2.DistanceSquared(Center, other.Center) < 1e-8f && Vector2.DistanceSquared(HalfSize, other.HalfSize) < 1e-8f
        && MathF.Abs(Angle - other.Angle) < 1e-4f && MathF.Abs(Radius - other.Radius) < 1e-4f;

    public Shape ToShape() => Radius >= 0
        ? new CircleShape(MathF.Max(Radius, Smallest), 0) { Position = Center.ToSolver() }
        : new PolygonShape(Corners(), 0);

    /// <summary>Updates a shape created from an outline of the same kind to this outline's dimensions.</summary>
    public void Reshape(Shape shape)
    {
        if (shape is CircleShape circle)
        {
            circle.Radius = MathF.Max(Radius, Smallest);
            circle.Position = Center.ToSolver();
        }
        else
        {
            ((PolygonShape)shape).Vertices = Corners();
        }
    }

    private Vector2 ToLocal(Vector2 point) => Vector2.Transform(point - Center, Matrix3x2.CreateRotation(-Angle));

    private float DistanceFromBox(Vector2 point) => Vector2.Max(Vector2.Abs(ToLocal(point)) - HalfSize, Vector2.Zero).Length();

    /// <summary>Whether there is a gap between the two boxes along one of this box's axes.</summary>
    private bool HasSeparatingAxis(in Outline box)
    {
        var (sin, cos) = MathF.SinCos(box.Angle - Angle);
        var extent = Vector2.Abs(new Vector2(cos, sin)) * box.HalfSize.X + Vector2.Abs(new Vector2(sin, cos)) * box.HalfSize.Y;
        var gap = Vector2.Abs(ToLocal(box.Center)) - HalfSize - extent;
        return gap.X > 0 || gap.Y > 0;
    }

    private Vertices Corners()
    {
        var (sin, cos) = MathF.SinCos(Angle);
        var right = new Vector2(cos, sin) * MathF.Max(HalfSize.X, Smallest);
        var up = new Vector2(-sin, cos) * MathF.Max(HalfSize.Y, Smallest);
        return
        [
            (Center - right - up).ToSolver(), (Center + right - up).ToSolver(),
            (Center + right + up).ToSolver(), (Center - right + up).ToSolver(),
        ];
    }
}
