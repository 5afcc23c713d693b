/*
 * Builds a page from templates, one object or more for each block, and reports pressed links
 * through LinkPressed. Show clears the old content, adds the blocks in order and scrolls to the
 * start. Headings, figures and rows of links each take one label from Add, while AddParagraph
 * measures and places mixed text itself, piece by piece.
 */
using System.Numerics;

namespace Orvane.Informations;

/// <summary>Lays out a page in a scrolling list. Pages are outside input, so no label parses markup.</summary>
public sealed class PageView : Component
{
    private const float LineHeight = 44;

    private readonly GameObject _content = null!;
    private readonly Template _heading = null!;
    private readonly Template _figure = null!;
    private readonly Template _linkRow = null!;
    private readonly Template _paragraph = null!;
    private readonly Template _text = null!;
    private readonly Template _link = null!;

    /// <summary>A label in the style of paragraphs, for measuring.</summary>
    private readonly Text _ruler = null!;

    /// <summary>Raised with the target of a pressed link.</summary>
    public Signal<string> LinkPressed { get; } = new();

    public void Show(Page page)
    {
        _content.DestroyChildren();
        foreach (var block in page.Blocks)
        {
            switch (block)
            {
                case Page.Heading heading:
                    Add(_heading, _content, heading.Text, target: null);
                    break;
                case Page.Figure figure:
                    AddFigure(figure);
                    break;
                // Must stand before the general paragraph case, which would otherwise take these
                // too. A paragraph of links with only blanks between them becomes a row for each
                // link, and one without spans adds nothing.
                case Page.Paragraph { Spans: var spans } when spans.All(span => span.Target is not null || span.Text.IsWhiteSpace()):
                    foreach (var span in spans.Where(span => span.Target is not null))
                        Add(_linkRow, _content, span.Text, span.Target);
                    break;
                case Page.Paragraph paragraph:
                    AddParagraph(paragraph);
                    break;
            }
        }
        ListHelper.ScrollToStart(_content);
    }

    private GameObject Add(Template template, GameObject parent, string text, string? target)
    {
        var made = template.Instantiate(parent);
        made.InChildren<Text>(includeInactive: true)!.Content = text;
        if (target is not null)
            made.Get<Button>()!.Press.Add(() => LinkPressed.Invoke(target));
        return made;
    }

    private void AddFigure(Page.Figure figure)
    {
        var made = Add(_figure, _content, figure.Caption, figure.Target);
        var (picture, name) = (made.Get<Picture>()!, figure.Sprite + ".png");
        // A figure without a target has no press handler, so its picture takes no touches.
        picture.TakesTouches = figure.Target is not null;
        // The name comes from the page, so it is looked up first; an unknown one leaves the
        // template's picture in place.
        if (Asset.Contains(name) && Asset.Load<Sprite>(name) is { } sprite)
            picture.Sprite = sprite;
    }

    /// <summary>Wraps the paragraph here rather than in one label, because each link on each line needs its own button.</summary>
    private void AddParagraph(Page.Paragraph paragraph)
    {
        var box = _paragraph.Instantiate(_content);
        // Holds for each character the span it came from, so that an index into text is also an
        // index into letters.
        var letters = paragraph.Spans.SelectMany(span => span.Text.Select(_ => span)).ToArray();
        var text = string.Concat(paragraph.Spans.Select(span => span.Text));
        var y = 0f;
        float[] widths = [.. text.Select(letter => _ruler.WidthOf([letter]))];
        foreach (var line in LineBreaks.Wrap(text, widths, box.Rectangle!.Width, spareLines: 1))
        {
            var (start, end) = (line.Start.Value, line.End.Value);
            for (var x = 0f; start < end;)
            {
                var span = letters[start];
                // A run ends where the span changes or the line ends. With a plain "ab" followed
                // by a link "cd", a line over characters 1 to 3 gives "b" as text and "c" as a
                // link. Comparing references keeps two neighbouring links apart even if their
                // contents are equal.
                var run = text.Substring(start, letters[start..end].TakeWhile(other => ReferenceEquals(other, span)).Count());
                var made = Add(span.Target is null ? _text : _link, box, run, span.Target);
                made.Rectangle!.Width = _ruler.WidthOf(run);
                made.Rectangle.Offset = new Vector2(x, -y);
                (x, start) = (x + made.Rectangle.Width, start + run.Length);
            }
            y += LineHeight;
        }
        // The height is known only after wrapping: three lines make 3 × 44 = 132.
        box.Rectangle!.Height = y;
    }
}
