using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// The paint with which one graphic tints its sprite. It is reused and updated only when the colour changes, because creating
/// paints and filters costs more than drawing.
/// </summary>
/// <param name="isAntialiased">Whether to antialias. A sprite with a transparent border draws faster without it.</param>
internal sealed class SpritePaint(bool isAntialiased = true) : IDisposable
{
    private readonly SKPaint _paint = new() { IsAntialias = isAntialiased };
    private (Color Color, float Monochro, bool IsFlat)? _filtered;

    /// <param name="monochro">Desaturation, 0 to 1.</param>
    /// <param name="isFlat">True to fill an area with the colour instead of tinting a sprite.</param>
    public SKPaint With(Color color, float monochro = 0, bool isFlat = false)
    {
        var alpha = color.ToSkia().Alpha;
        var opaque = color.WithAlpha(1);
        if (_filtered != (opaque, monochro, isFlat))
        {
            _filtered = (opaque, monochro, isFlat);
            _paint.ColorFilter?.Dispose();
            _paint.ColorFilter = isFlat || monochro <= 0 && opaque == Color.White
                ? null
                : SKColorFilter.CreateColorMatrix(Matrix(color, Math.Min(monochro, 1)));
        }
        _paint.Color = (isFlat ? opaque.ToSkia() : SKColors.White).WithAlpha(alpha);
        return _paint;
    }

    public void Dispose()
    {
        _paint.ColorFilter?.Dispose();
        _paint.Dispose();
    }

    private static float[] Matrix(Color color, float monochro)
    {
        // Luma weights.
        var (red, green, blue) = (0.299f * monochro, 0.587f * monochro, 0.114f * monochro);
        var own = 1 - monochro;
        return
        [
            color.R * (own + red), color.R * green, color.R * blue, 0, 0,
            color.G * red, color.G * (own + green), color.G * blue, 0, 0,
            color.B * red, color.B * green, color.B * (own + blue), 0, 0,
            0, 0, 0, 1, 0,
        ];
    }
}
