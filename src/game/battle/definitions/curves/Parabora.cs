/*
 * Builds a parabola from three conditions, each a row of factors for a, b and c with the value
 * they must add up to, and evaluates its height or slope.
 */
using System.Numerics;

namespace Orvane;

/// <summary>y = ax² + bx + c</summary>
public sealed record Parabora(float a, float b, float c)
{
    /// <summary>The x of the vertex.</summary>
    public float Center => b / (-2 * a);

    /// <summary>
    /// The three x values must differ, or the rows are dependent.
    /// </summary>
    public static Parabora Process3Points(Vector2 p, Vector2 q, Vector2 r) => Solve(Point(p), Point(q), Point(r));

    /// <summary>Through two points, with the slope v.Y at v.X.</summary>
    public static Parabora Process2PointsAndVelocity(Vector2 p, Vector2 q, Vector2 v) =>
        Solve(Point(p), Point(q), (new(2 * v.X, 1, 0, 0), v.Y));

    public float Evaluate(float x) => (a * x + b) * x + c;

    public float Velocity(float x) => 2 * a * x + b;

    private static (Vector4, float) Point(Vector2 at) => (new(at.X * at.X, at.X, 1, 0), at.Y);

    private static Parabora Solve((Vector4, float) p, (Vector4, float) q, (Vector4, float) r)
    {
        // The solver needs four equations; the last row just sets the spare unknown W to 1,
        // keeping the matrix invertible without affecting a, b or c.
        var solution = LinearSystem.Solve([p, q, r, (Vector4.UnitW, 1)]);
        return new(solution.X, solution.Y, solution.Z);
    }
}
