using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A face that text is written in. The font named "Fallback" lends it the glyphs that it lacks.</summary>
public sealed class Font : IMortal, IDisposable
{
    private const int Missing = '〓';

    /// <summary>Faces round their widths, so they are asked for large ones.</summary>
    private const float MeasuredSize = 1000;

    private readonly SKTypeface _face;
    private readonly SKFont _measure;
    private readonly Font? _fallback;
    private readonly Dictionary<int, Glyph> _glyphs = [];

    /// <param name="face">Stays its owner's.</param>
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

    /// <summary>From the base line up to the top of the highest letters, in parts of the text size; so are the next ones.</summary>
    internal float Ascent { get; }
    internal float Descent { get; }
    internal float LineHeight { get; }

    public void Dispose()
    {
        IsDestroyed = true;
        _measure.Dispose();
    }

    /// <summary>What to draw for a character: 〓 when neither this face nor the fallback has it.</summary>
    internal Glyph GlyphOf(int character)
    {
        if (_glyphs.TryGetValue(character, out var glyph))
            return glyph;
        glyph = FindGlyph(character) ?? _fallback?.FindGlyph(character) ?? FindGlyph(Missing) ?? _fallback?.FindGlyph(Missing) ?? default;
        _glyphs.Add(character, glyph);
        return glyph;
    }

    /// <summary>Sizes are exact at any scale: a text that grows does not jitter.</summary>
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

/// <summary>A letter of a face, with its width in parts of the text size.</summary>
internal readonly record struct Glyph(Font Font, ushort Id, float Width);
