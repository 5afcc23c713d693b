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
        var offset = Vector2.Transform(point - Center, Matrix3x2.CreateRotation(-Angle));
        return Radius >= 0
            ? offset.LengthSquared() <= Radius * Radius
            : MathF.Abs(offset.X) <= HalfSize.X && MathF.Abs(offset.Y) <= HalfSize.Y;
    }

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
