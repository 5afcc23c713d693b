using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The game's screen: 640 x 1136 points, origin at the lower left, y up, whatever the window's size. A window of another shape
/// shows it as large as it fits, with bars at the sides.
/// </summary>
public readonly record struct Screen(int PixelWidth, int PixelHeight)
{
    public const int Width = 640;
    public const int Height = 1136;

    public float PixelsPerPoint => Math.Min(PixelWidth / (float)Width, PixelHeight / (float)Height);

    public Vector2 Corner => new(
        (PixelWidth - Width * PixelsPerPoint) / 2,
        (PixelHeight - Height * PixelsPerPoint) / 2);

    public static bool Contains(Vector2 point) => point is { X: >= 0 and <= Width, Y: >= 0 and <= Height };

    /// <summary>A pixel of the window, y down, as a point of the game. Beside the picture the points go on.</summary>
    public Vector2 ToPoint(Vector2 pixel)
    {
        var point = (pixel - Corner) / PixelsPerPoint;
        return point with { Y = Height - point.Y };
    }

    internal Matrix3x2 ToPixels => new(PixelsPerPoint, 0, 0, -PixelsPerPoint, Corner.X, Corner.Y + Height * PixelsPerPoint);
}
