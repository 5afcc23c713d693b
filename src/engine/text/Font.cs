using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A typeface. Missing glyphs are taken from the font named "Fallback".</summary>
public sealed class Font : IDestroyable, IDisposable
{
    private const int Missing = '〓';

    /// <summary>Glyph widths are rounded, so they are measured at a large size.</summary>
    private const float MeasuredSize = 1000;

    private readonly SKTypeface _face;
    private readonly SKFont _measure;
    private readonly Font? _fallback;
    private readonly Dictionary<int, Glyph> _glyphs = [];

    /// <param name="face">Not disposed with this font.</param>
    internal Font(SKTypeface face, Font? fallback)
    {
        _face = face;
        _measure = At(MeasuredSize);
        _fallback = fallback;
        var metrics = _measure.Metrics;
        Ascent = -metrics.Ascent / MeasuredSize;
        Descent = metrics.Descent / MeasuredSize;
        LineHeight = Ascent + Descent + metrics.Leading / MeasuredSize;
    }

    public bool IsDestroyed { get; private set; }

    /// <summary>The height above the baseline. Like the other metrics, a fraction of the text size.</summary>
    internal float Ascent { get; }
    internal float Descent { get; }
    internal float LineHeight { get; }

    public void Dispose()
    {
        IsDestroyed = true;
        _measure.Dispose();
    }

    /// <summary>The glyph for a character, or 〓 if neither this font nor the fallback has one.</summary>
    internal Glyph GlyphOf(int character)
    {
        if (_glyphs.TryGetValue(character, out var glyph))
            return glyph;
        glyph = FindGlyph(character) ?? _fallback?.FindGlyph(character) ?? FindGlyph(Missing) ?? _fallback?.FindGlyph(Missing) ?? default;
        _glyphs.Add(character, glyph);
        return glyph;
    }

    /// <summary>Creates an unhinted font with linear metrics, so that scaled text does not jitter.</summary>
    internal SKFont At(float size) => new(_face, size)
    {
        Subpixel = true,
        LinearMetrics = true,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
    };

    private Glyph? FindGlyph(int character)
    {
        var id = _measure.GetGlyph(character);
        if (id == 0)
            return null;
        Span<float> widths = stackalloc float[1];
        _measure.GetGlyphWidths([id], widths, []);
        return new Glyph(this, id, widths[0] / MeasuredSize);
    }
}

/// <summary>A glyph of a font, with its width as a fraction of the text size.</summary>
internal readonly record struct Glyph(Font Font, ushort Id, float Width);
