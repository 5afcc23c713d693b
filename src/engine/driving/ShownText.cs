using System.Text;

namespace Orvane.Engine;

/// <summary>A label that a player can read at this moment.</summary>
/// <param name="Content">The characters as drawn: without markup or line breaks, and with 〓 for each missing glyph.</param>
/// <param name="Bounds">The box around the letters, in screen points.</param>
/// <param name="Window">The part of the screen that the label's masks leave open.</param>
public sealed record ShownText(Text Label, string Content, Box Bounds, Box Window)
{
    internal const char MissingGlyph = '〓';

    /// <summary>Whether the label reads as containing the text. Line breaks are ignored.</summary>
    public bool Contains(string text) => Content.Contains(text.ReplaceLineEndings(""), StringComparison.Ordinal);

    /// <summary>The characters that a label draws; see <see cref="Content"/>.</summary>
    public static string ContentOf(Text label)
    {
        if (!label.Font.IsAlive())
            return "";
        var missing = label.Font.GlyphOf(MissingGlyph);
        var style = new MarkupStyle(label.TextSize);
        var drawn = new StringBuilder();
        for (var rest = label.Content.AsSpan(); !rest.IsEmpty;)
        {
            if (!label.IsRich || style.Read(rest, out style) is not (> 0 and var length))
            {
                Rune.DecodeFromUtf16(rest, out var rune, out length);
                if (rune.Value is not ('\r' or '\n') && TextLayout.IsDrawn(rune))
                    drawn.Append(label.Font.GlyphOf(rune.Value) == missing ? [MissingGlyph] : rest[..length]);
            }
            rest = rest[length..];
        }
        return drawn.ToString();
    }
}
