using System.Numerics;

namespace Orvane.Engine;

/// <summary>An axis-aligned rectangle given by its corners, y up.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;

    public bool Overlaps(Box other) => Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

    /// <summary>The axis-aligned bounds of this box after a transform.</summary>
    public Box Transform(in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(Center, matrix);
        var half = Vector2.Abs(new Vector2(matrix.M11, matrix.M12)) * (Size.X / 2)
            + Vector2.Abs(new Vector2(matrix.M21, matrix.M22)) * (Size.Y / 2);
        return new Box(center - half, center + half);
    }

    /// <summary>The area inside both boxes. Its size is negative along an axis on which they do not overlap.</summary>
    public Box Intersect(Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;
}
