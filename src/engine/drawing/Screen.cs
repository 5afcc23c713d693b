using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The game's screen: 640 x 1136 points, origin at the lower left, y up, regardless of the window's size. In a window of another
/// aspect ratio it is scaled to fit and letterboxed.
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

    /// <summary>Converts a window pixel, y down, to a screen point. Pixels in the letterbox bars give points outside the screen.</summary>
    public Vector2 ToPoint(Vector2 pixel)
    {
        var point = (pixel - Corner) / PixelsPerPoint;
        return point with { Y = Height - point.Y };
    }

    /// <summary>The inverse of <see cref="ToPoint"/>.</summary>
    public Vector2 ToPixel(Vector2 point) => Vector2.Transform(point, ToPixels);

    internal Matrix3x2 ToPixels => new(PixelsPerPoint, 0, 0, -PixelsPerPoint, Corner.X, Corner.Y + Height * PixelsPerPoint);
}
