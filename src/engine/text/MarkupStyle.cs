using System.Globalization;

namespace Orvane.Engine;

/// <summary>The text style in effect between two markup tags.</summary>
internal sealed record MarkupStyle(float Size, Color? Color = null, bool IsBold = false, bool IsItalic = false)
{
    private string _tag = "";
    private MarkupStyle? _outer;

    /// <summary>
    /// Parses the tag at the start of the text: &lt;color=#f00&gt;, &lt;color="red"&gt;, &lt;size=30&gt;, &lt;b&gt;, &lt;i&gt; or
    /// a closing tag. Returns its length and the style that follows it, or 0 if the text does not start with a valid tag.
    /// </summary>
    public int Read(ReadOnlySpan<char> text, out MarkupStyle next)
    {
        next = this;
        if (text.Length < 3 || text[0] != '<' || text.IndexOf('>') is not (> 1 and < 32 and var end))
            return 0;

        var tag = text[1..end];
        var split = tag.IndexOf('=');
        var name = split < 0 ? tag : tag[..split];
        var value = split < 0 ? [] : tag[(split + 1)..].Trim("\"'");
        MarkupStyle? read = null;
        if (name is "/color" or "/size" or "/b" or "/i")
            read = Close(name[1..]);
        else if (name is "color" && Engine.Color.TryParse(value.ToString(), out var color))
            read = this with { Color = color, _tag = "color", _outer = this };
        else if (name is "size" && float.TryParse(value, CultureInfo.InvariantCulture, out var size) && size > 0)
            read = this with { Size = size, _tag = "size", _outer = this };
        else if (tag is "b")
            read = this with { IsBold = true, _tag = "b", _outer = this };
        else if (tag is "i")
            read = this with { IsItalic = true, _tag = "i", _outer = this };
        if (read is null)
            return 0;
        next = read;
        return end + 1;
    }

    /// <summary>An unmatched closing tag is ignored, because fragments of a text are measured separately.</summary>
    private MarkupStyle Close(ReadOnlySpan<char> tag) => tag.SequenceEqual(_tag) ? _outer! : this;
}
