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
            var all = CollectionsMarshal.AsSpan(letters);
            var unbroken = Line(all, first, all.Length, style.Size);
            UnbrokenWidth = Math.Max(UnbrokenWidth, unbroken.Width);
            if (unbroken.Width <= maxWidth)
            {
                lines.Add(unbroken);
            }
            else
            {
                foreach (var range in Wrap(all[first..], maxWidth, spareLines: 0))
                    lines.Add(Line(all, first + range.Start.Value, first + range.End.Value, style.Size));
            }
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

    /// <summary>Implements <see cref="Text.InsertLineBreaks"/>.</summary>
    public static string InsertLineBreaks(string text, Font font, float size, bool isRich, float maxWidth)
    {
        var style = new MarkupStyle(size);
        var lines = new List<string>();
        foreach (var paragraph in text.ReplaceLineEndings("\n").Split('\n'))
        {
            var letters = new List<Letter>();
            Read(paragraph, font, isRich, ref style, letters);
            var start = 0;
            foreach (var range in Wrap(CollectionsMarshal.AsSpan(letters), maxWidth, spareLines: 1).Skip(1))
            {
                var end = letters[range.Start.Value].Index;
                lines.Add(paragraph[start..end].TrimEnd());
                start = end;
            }
            lines.Add(paragraph[start..]);
        }
        return string.Join('\n', lines);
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
                letters.Add(new Letter(glyph, text[i], i, glyph.Width * style.Size, style));
            }
            i += used;
        }
    }

    private static List<Range> Wrap(ReadOnlySpan<Letter> paragraph, float maxWidth, int spareLines)
    {
        const int stackLimit = 256;
        var characters = paragraph.Length <= stackLimit ? stackalloc char[paragraph.Length] : new char[paragraph.Length];
        var widths = paragraph.Length <= stackLimit ? stackalloc float[paragraph.Length] : new float[paragraph.Length];
        for (var i = 0; i < paragraph.Length; i++)
            (characters[i], widths[i]) = (paragraph[i].Character, paragraph[i].Width);
        return LineBreaks.Wrap(characters, widths, maxWidth, spareLines);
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

    /// <param name="Index">Its position in the paragraph's source, which includes markup.</param>
    private readonly record struct Letter(Glyph Glyph, char Character, int Index, float Width, MarkupStyle Style);

    private readonly record struct Run(SKTextBlob Blob, Color? Color);
}
