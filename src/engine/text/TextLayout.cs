using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Text broken into lines and cached for drawing. Its origin is its upper left corner, y down.</summary>
internal sealed class TextLayout : IDisposable
{
    private readonly List<Run> _runs = [];

    /// <param name="maxWidth">The maximum line width; infinity disables wrapping.</param>
    /// <param name="alignment">The horizontal alignment of shorter lines: 0 is left, 1 is right.</param>
    public TextLayout(string text, Font font, float size, float lineSpacing, bool isRich, float maxWidth, float alignment)
    {
        TextSize = size;
        var start = 0;
        var style = new MarkupStyle(size);
        var letters = new List<Letter>(text.Length);
        var lines = new List<(int Start, int End, float Width, float Size)>();
        while (start <= text.Length)
        {
            var end = text.IndexOfAny(['\r', '\n'], start);
            if (end < 0)
                end = text.Length;
            var first = letters.Count;
            Read(text.AsSpan(start, end - start), font, isRich, ref style, letters);
            UnbrokenWidth = Math.Max(UnbrokenWidth, Line(CollectionsMarshal.AsSpan(letters), first, letters.Count, size).Width);
            Wrap(CollectionsMarshal.AsSpan(letters), first, maxWidth, style.Size, lines);
            start = end + (end + 1 < text.Length && text[end] == '\r' && text[end + 1] == '\n' ? 2 : 1);
        }

        var width = 0f;
        foreach (var line in lines)
            width = Math.Max(width, line.Width);
        var y = 0f;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            y += i == 0 ? font.Ascent * line.Size : font.LineHeight * lineSpacing * line.Size;
            Build(CollectionsMarshal.AsSpan(letters)[line.Start..line.End], (width - line.Width) * alignment, y);
        }
        Size = new Vector2(width, y + font.Descent * lines[^1].Size);
    }

    public float TextSize { get; }
    public Vector2 Size { get; }

    /// <summary>The width that the text would have without wrapping.</summary>
    public float UnbrokenWidth { get; }

    /// <summary>Measures a text on one line, excluding markup.</summary>
    public static float Measure(ReadOnlySpan<char> text, Font font, float size, bool isRich)
    {
        var width = 0f;
        var style = new MarkupStyle(size);
        for (var i = 0; i < text.Length;)
        {
            if (isRich && style.Read(text[i..], out style) is > 0 and var length)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text[i..], out var rune, out var used);
            i += used;
            if (IsDrawn(rune))
                width += font.GlyphOf(rune.Value).Width * style.Size;
        }
        return width;
    }

    public void Draw(SKCanvas canvas, SKPaint paint, float x, float y)
    {
        foreach (var run in CollectionsMarshal.AsSpan(_runs))
            canvas.DrawText(run.Blob, x, y, paint);
    }

    /// <summary>Draws each run in its markup colour, or in the paint's colour if it has none.</summary>
    public void DrawColored(SKCanvas canvas, SKPaint paint, float x, float y)
    {
        var color = paint.Color;
        foreach (var run in CollectionsMarshal.AsSpan(_runs))
        {
            if (run.Color is { } own)
                paint.Color = own.WithAlpha(own.A * color.Alpha / 255).ToSkia();
            canvas.DrawText(run.Blob, x, y, paint);
            if (run.Color is not null)
                paint.Color = color;
        }
    }

    public void Dispose()
    {
        foreach (var run in _runs)
            run.Blob.Dispose();
        _runs.Clear();
    }

    /// <summary>Skips variation selectors, joiners and lone surrogates, which occur while a text is revealed gradually.</summary>
    public static bool IsDrawn(Rune rune) =>
        rune.Value is not (0xFFFD or (>= 0xFE00 and <= 0xFE0F) or (>= 0x200B and <= 0x200D) or 0x2060 or 0xFEFF);

    private static void Read(ReadOnlySpan<char> text, Font font, bool isRich, ref MarkupStyle style, List<Letter> letters)
    {
        for (var i = 0; i < text.Length;)
        {
            if (isRich && style.Read(text[i..], out style) is > 0 and var length)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text[i..], out var rune, out var used);
            if (IsDrawn(rune))
            {
                var glyph = font.GlyphOf(rune.Value);
                letters.Add(new Letter(glyph, text[i], glyph.Width * style.Size, style));
            }
            i += used;
        }
    }

    /// <summary>Wraps a paragraph at allowed break points. If a line has none, it is broken at the last character that fits.</summary>
    private static void Wrap(ReadOnlySpan<Letter> letters, int start, float maxWidth, float size, List<(int, int, float, float)> lines)
    {
        var (width, allowed) = (0f, -1);
        for (var i = start; i < letters.Length; i++)
        {
            if (i > start && LineBreaks.IsAllowedBetween(letters[i - 1].Character, letters[i].Character))
                allowed = i;
            width += letters[i].Width;
            if (width <= maxWidth + 0.01f || i == start || letters[i].IsSpace)
                continue;

            // Spaces at a break belong to neither line.
            var next = allowed > start ? allowed : i;
            var end = next;
            while (end > start + 1 && letters[end - 1].IsSpace)
                end--;
            while (next < letters.Length && letters[next].IsSpace)
                next++;
            lines.Add(Line(letters, start, end, size));
            (start, width, allowed) = (next, 0, -1);
            i = start - 1;
        }
        lines.Add(Line(letters, start, letters.Length, size));
    }

    private static (int Start, int End, float Width, float Size) Line(ReadOnlySpan<Letter> letters, int start, int end, float size)
    {
        var (width, largest) = (0f, 0f);
        foreach (var letter in letters[start..end])
        {
            width += letter.Width;
            largest = Math.Max(largest, letter.Style.Size);
        }
        return (start, end, width, largest == 0 ? size : largest);
    }

    /// <summary>Groups consecutive glyphs of the same font and style into runs.</summary>
    private void Build(ReadOnlySpan<Letter> line, float x, float y)
    {
        using var builder = new SKTextBlobBuilder();
        while (line.Length > 0)
        {
            var first = line[0];
            var count = 1;
            while (count < line.Length && line[count].Style == first.Style && line[count].Glyph.Font == first.Glyph.Font)
                count++;

            using var font = first.Glyph.Font.At(first.Style.Size);
            font.Embolden = first.Style.IsBold;
            font.SkewX = first.Style.IsItalic ? -0.2f : 0;
            var run = builder.AllocateHorizontalRun(font, count, y);
            for (var i = 0; i < count; i++)
            {
                run.Glyphs[i] = line[i].Glyph.Id;
                run.Positions[i] = x;
                x += line[i].Width;
            }
            if (builder.Build() is { } blob)
                _runs.Add(new Run(blob, first.Style.Color));
            line = line[count..];
        }
    }

    private readonly record struct Letter(Glyph Glyph, char Character, float Width, MarkupStyle Style)
    {
        public bool IsSpace => Character is ' ' or '　';
    }

    private readonly record struct Run(SKTextBlob Blob, Color? Color);
}
