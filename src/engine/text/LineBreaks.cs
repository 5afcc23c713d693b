using System.Buffers;

namespace Orvane.Engine;

/// <summary>Japanese line-breaking rules.</summary>
public static class LineBreaks
{
    /// <summary>Closing marks, small kana and punctuation never begin a line.</summary>
    public const string HYP_FRONT = ",)]｝、。）〕〉》」』】〙〗〟’”｠»ァィゥェォッャュョヮヵヶっぁぃぅぇぉっゃゅょゎ‐゠–〜ー?!！？‼⁇⁈⁉・:;。.";

    /// <summary>Opening marks never end a line.</summary>
    public const string HYP_BACK = "(（[｛〔〈《「『【〘〖〝‘“｟«";

    /// <summary>The characters of Latin words and of numbers, which stay whole.</summary>
    public const string HYP_LATIN = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>=/().,";

    private const string ClauseEnds = "、。！？!?…　";
    private const string Particles = "はがをにでとのもへて";

    private static readonly SearchValues<char> First = SearchValues.Create(HYP_FRONT);
    private static readonly SearchValues<char> Last = SearchValues.Create(HYP_BACK);
    private static readonly SearchValues<char> Words = SearchValues.Create(HYP_LATIN);

    /// <summary>Where a line can break, from the worst place to the best.</summary>
    private enum Boundary
    {
        None,
        Letter,
        Word,
        Phrase,
        Clause,
    }

    public static bool IsNeverFirst(char letter) => First.Contains(letter);
    public static bool IsNeverLast(char letter) => Last.Contains(letter);
    public static bool IsInWord(char letter) => Words.Contains(letter);

    /// <summary>
    /// Breaks a paragraph into lines. They end between clauses, phrases or words, unless that takes more lines than the rules
    /// require. Spaces at a break belong to neither line.
    /// </summary>
    /// <param name="widths">The width of each character of the text.</param>
    /// <param name="spareLines">How many extra lines better breaks may take.</param>
    public static List<Range> Wrap(ReadOnlySpan<char> text, ReadOnlySpan<float> widths, float maxWidth, int spareLines)
    {
        var fewest = WrapAt(Boundary.Letter, text, widths, maxWidth);
        for (var preferred = Boundary.Clause; fewest.Count > 1 && preferred > Boundary.Letter; preferred--)
        {
            if (WrapAt(preferred, text, widths, maxWidth) is var lines && lines.Count <= fewest.Count + spareLines)
                return lines;
        }
        return fewest;
    }

    /// <summary>Ends each line at its last boundary of the preferred kind, or else at its best one, or else where it is full.</summary>
    private static List<Range> WrapAt(Boundary preferred, ReadOnlySpan<char> text, ReadOnlySpan<float> widths, float maxWidth)
    {
        var lines = new List<Range>(1);
        var (start, width, next, best) = (0, 0f, 0, Boundary.None);
        for (var i = 0; i < text.Length; i++)
        {
            // A break early in the line would leave it too short.
            var limit = width < maxWidth * 0.4f ? Boundary.Letter : preferred;
            if (i > start && (Boundary)Math.Min((int)BoundaryBefore(text, i), (int)limit) is var boundary && boundary >= best)
                (next, best) = (i, boundary);
            width += widths[i];
            if (width <= maxWidth + 0.01f || i == start || IsSpace(text[i]))
                continue;

            var end = next;
            while (end > start + 1 && IsSpace(text[end - 1]))
                end--;
            while (next < text.Length && IsSpace(text[next]))
                next++;
            lines.Add(start..end);
            (start, width, best) = (next, 0, Boundary.None);
            i = start - 1;
        }
        lines.Add(start..text.Length);
        return lines;
    }

    /// <summary>Guesses from punctuation, particles and changes of script, since Japanese has no spaces between words.</summary>
    private static Boundary BoundaryBefore(ReadOnlySpan<char> text, int index)
    {
        var (letter, next) = (text[index - 1], text[index]);
        if (IsNeverFirst(next) || IsNeverLast(letter) || next == '…' || IsInWord(next) && IsInWord(letter))
            return Boundary.None;
        if (ClauseEnds.Contains(letter))
            return Boundary.Clause;
        if (letter is 'を' or ' ' || IsNeverLast(next) || Particles.Contains(letter) && !IsHiragana(next))
            return Boundary.Phrase;
        // The verb begins with で, which here is no particle.
        if (text[(index - 1)..].StartsWith("でき"))
            return Boundary.Letter;
        if (text[index..].StartsWith("でき") && (Particles.Contains(letter) || !IsHiragana(letter)))
            return Boundary.Word;
        var followsNoun = index > 1 && char.IsLetterOrDigit(text[index - 2]) && !IsHiragana(text[index - 2]);
        var followsParticle = followsNoun && Particles.Contains(letter) && !Particles.Contains(next);
        if (followsParticle || IsHiragana(letter) && letter is not ('お' or 'ご') && !IsHiragana(next))
            return Boundary.Word;
        return IsInWord(next) ? Boundary.None : Boundary.Letter;
    }

    private static bool IsHiragana(char letter) => letter is >= 'ぁ' and <= 'ゖ';

    private static bool IsSpace(char letter) => letter is ' ' or '　';
}
