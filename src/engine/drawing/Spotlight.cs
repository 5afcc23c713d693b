using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Fills its rectangle with its colour, except inside two round holes, which may overlap.</summary>
[Element("Spotlight")]
[Needs(typeof(Rectangle))]
public sealed class Spotlight : Graphic
{
    public const int HoleCount = 2;

    private readonly SpritePaint _paint = new();
    private readonly (Vector2 Center, float Radius)[] _holes = new (Vector2, float)[HoleCount];

    /// <summary>Places a hole in the rectangle's coordinates. A radius of 0 closes it.</summary>
    public void SetHole(int index, Vector2 center, float radius) => _holes[index] = (center, radius);

    internal override Box? Bounds => Object.Rectangle!.Box;

    internal override int? Appearance => HashCode.Combine(Color, Object.Rectangle!.Box, _holes[0], _holes[1]);

    internal override void Draw(SKCanvas canvas)
    {
        var box = Object.Rectangle!.Box;
        canvas.Save();
        foreach (var (center, radius) in _holes)
        {
            if (radius <= 0)
                continue;
            using var circle = new SKRoundRect(SKRect.Create(center.X - radius, -center.Y - radius, 2 * radius, 2 * radius), radius);
            canvas.ClipRoundRect(circle, SKClipOperation.Difference, antialias: true);
        }
        canvas.DrawRect(new SKRect(box.Min.X, -box.Max.Y, box.Max.X, -box.Min.Y), _paint.With(Color, isFlat: true));
        canvas.Restore();
    }

    protected override void OnDestroyed() => _paint.Dispose();
}
