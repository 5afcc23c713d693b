using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// How one graphic colours its sprite. It is kept for the graphic's life and changes only when a colour does: making paints and filters
/// costs more than drawing.
/// </summary>
/// <param name="isSmooth">Whether edges are smoothed. A sprite that ends in clear pixels needs it not, and is drawn faster.</param>
internal sealed class SpritePaint(bool isSmooth = true) : IDisposable
{
    private readonly SKPaint _paint = new() { IsAntialias = isSmooth };
    private (Color Color, float Monochro, bool IsFlat)? _filtered;

    /// <param name="monochro">How much of the colours turns grey, 0 to 1.</param>
    /// <param name="isFlat">There is no sprite; an area is filled with the colour.</param>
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
        // How bright the eye finds red, green and blue.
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
