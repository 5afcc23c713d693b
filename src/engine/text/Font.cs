using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A face that text is written in. The font named "Fallback" lends it the glyphs that it lacks.</summary>
public sealed class Font : IMortal, IDisposable
{
    private const int Missing = '〓';

    private readonly SKTypeface _face;
    private readonly SKFont _glyphs;
    private readonly Font? _fallback;

    internal Font(byte[] data, Font? fallback)
    {
        using var stored = SKData.CreateCopy(data);
        _face = SKTypeface.FromData(stored) ?? throw new InvalidDataException("This is no font.");
        _glyphs = new SKFont(_face);
        _fallback = fallback;
    }

    public bool IsDestroyed { get; private set; }

    public void Dispose()
    {
        IsDestroyed = true;
        _glyphs.Dispose();
        _face.Dispose();
    }

    /// <summary>The face that has a glyph for the character, and the character to draw, which is 〓 when there is none.</summary>
    internal (SKTypeface Face, int Character) FaceFor(int character)
    {
        if (_glyphs.ContainsGlyph(character))
            return (_face, character);
        if (_fallback is not null && _fallback._glyphs.ContainsGlyph(character))
            return (_fallback._face, character);
        return _glyphs.ContainsGlyph(Missing) ? (_face, Missing) : (_fallback?._face ?? _face, Missing);
    }

    internal SKFont At(float size) => new(_face, size) { Subpixel = true, Edging = SKFontEdging.Antialias };
}
