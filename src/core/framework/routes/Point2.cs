namespace Orvane;

/// <summary>A cell of a grid.</summary>
public readonly struct Point2(int x, int y) : IEquatable<Point2>
{
    /// <summary>Right, up, left, down.</summary>
    public static readonly IReadOnlyList<Point2> directions = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    public readonly int x = x;
    public readonly int y = y;

    public int sqrMagnitude => Dot(this, this);

    public static int Dot(Point2 lhs, Point2 rhs) => lhs.x * rhs.x + lhs.y * rhs.y;

    public static bool OnOneLine(Point2 a, Point2 b, Point2 c)
    {
        var (u, w) = (a - b, c - b);
        return Dot(u, w) * Dot(u, w) == Dot(u, u) * Dot(w, w);
    }

    public static int RectangularDistance(Point2 a, Point2 b) => Math.Abs(a.x - b.x) + Math.Abs(a.y - b.y);

    public static Point2 operator +(Point2 a, Point2 b) => new(a.x + b.x, a.y + b.y);
    public static Point2 operator -(Point2 a, Point2 b) => new(a.x - b.x, a.y - b.y);
    public static Point2 operator -(Point2 a) => new(-a.x, -a.y);
    public static Point2 operator *(Point2 a, int factor) => new(a.x * factor, a.y * factor);
    public static Point2 operator *(int factor, Point2 a) => a * factor;
    public static bool operator ==(Point2 a, Point2 b) => a.Equals(b);
    public static bool operator !=(Point2 a, Point2 b) => !a.Equals(b);

    public bool Equals(Point2 other) => x == other.x && y == other.y;
    public override bool Equals(object? obj) => obj is Point2 other && Equals(other);
    public override int GetHashCode() => x ^ y << 2;
    public override string ToString() => $"({x}, {y})";
}
