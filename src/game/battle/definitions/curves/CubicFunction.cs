using System.Numerics;

namespace Orvane;

/// <summary>y = ax³ + bx² + cx + d</summary>
public sealed record CubicFunction(float a, float b, float c, float d)
{
    /// <summary>Through three points, with the slope v.Y at v.X.</summary>
    public static CubicFunction Process3PointsAndVelocity(Vector2 p, Vector2 q, Vector2 r, Vector2 v) =>
        Solve(Point(p), Point(q), Point(r), Slope(v));

    /// <summary>Through two points, with the slopes u.Y at u.X and v.Y at v.X.</summary>
    public static CubicFunction Process2PointsAnd2Velocities(Vector2 p, Vector2 q, Vector2 u, Vector2 v) =>
        Solve(Point(p), Point(q), Slope(u), Slope(v));

    public float Evaluate(float x) => ((a * x + b) * x + c) * x + d;

    public float Velocity(float x) => (3 * a * x + 2 * b) * x + c;

    private static (Vector4, float) Point(Vector2 at) => (new(at.X * at.X * at.X, at.X * at.X, at.X, 1), at.Y);

    private static (Vector4, float) Slope(Vector2 at) => (new(3 * at.X * at.X, 2 * at.X, 1, 0), at.Y);

    private static CubicFunction Solve(params ReadOnlySpan<(Vector4, float)> rows)
    {
        var solution = LinearSystem.Solve(rows);
        return new(solution.X, solution.Y, solution.Z, solution.W);
    }
}
