using System.Numerics;

namespace Orvane;

/// <summary>Four equations with four unknowns.</summary>
internal static class LinearSystem
{
    /// <summary>Finds x so that Row · x = Value for every row. The result is undefined for linearly dependent rows.</summary>
    public static Vector4 Solve(ReadOnlySpan<(Vector4 Row, float Value)> rows)
    {
        var (p, q, r, s) = (rows[0].Row, rows[1].Row, rows[2].Row, rows[3].Row);
        // Transposed: a vector is multiplied from the left.
        Matrix4x4.Invert(new(p.X, q.X, r.X, s.X, p.Y, q.Y, r.Y, s.Y, p.Z, q.Z, r.Z, s.Z, p.W, q.W, r.W, s.W), out var inverse);
        return Vector4.Transform(new Vector4(rows[0].Value, rows[1].Value, rows[2].Value, rows[3].Value), inverse);
    }
}
