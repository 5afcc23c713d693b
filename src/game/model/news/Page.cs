using System.Text.RegularExpressions;

namespace Orvane.Informations;

/// <summary>
/// A page of the news, the help or the terms. Each line is a heading (<c># text</c>), a picture (<c>![caption](sprite)</c>), a picture
/// that is a link (<c>[![caption](sprite)](target)</c>), or a paragraph with any number of links (<c>[label](target)</c>).
/// </summary>
public sealed partial record Page(string Title, string[] Lines)
{
    public IEnumerable<Block> Blocks => Lines.Select(Parse);

    private static Block Parse(string line)
    {
        if (line.StartsWith("# ", StringComparison.Ordinal))
            return new Heading(line[2..]);
        if (PictureSyntax().Match(line) is { Success: true, Groups: var parts })
            return new Figure(parts["sprite"].Value, parts["caption"].Value, parts["target"].Success ? parts["target"].Value : null);

        // Splitting keeps the two captures: text, label, target, text, and so on.
        var pieces = LinkSyntax().Split(line).Chunk(3);
        return new Paragraph([.. pieces.SelectMany(piece => piece is [var text, var label, var target]
            ? new Span[] { new(text, null), new(label, target) }
            : [new(piece[0], null)]).Where(span => span.Text.Length > 0)]);
    }

    [GeneratedRegex(@"^\[?!\[(?<caption>[^\]]*)\]\((?<sprite>[^)]+)\)(\]\((?<target>[^)]+)\))?$")]
    private static partial Regex PictureSyntax();

    [GeneratedRegex(@"\[([^\[\]]+)\]\(([^()]+)\)")]
    private static partial Regex LinkSyntax();

    public abstract record Block;

    public sealed record Heading(string Text) : Block;

    public sealed record Figure(string Sprite, string Caption, string? Target) : Block;

    public sealed record Paragraph(Span[] Spans) : Block;

    /// <param name="Target">Where the link leads, or null for plain text.</param>
    public sealed record Span(string Text, string? Target);
}
