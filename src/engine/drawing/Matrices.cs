using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Converts between System.Numerics and Skia matrices.</summary>
internal static class Matrices
{
    public static SKMatrix ToSkia(this in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    public static Matrix3x2 ToGame(this in SKMatrix matrix) =>
        new(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
}
