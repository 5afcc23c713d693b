using System.Buffers;

namespace Orvane.Engine;

/// <summary>Japanese line-breaking rules.</summary>
public static class LineBreaks
{
    /// <summary>Closing marks, small kana and punctuation never begin a line.</summary>
    public const string NeverFirst = ",)]｝、。）〕〉》」』】〙〗〟’”｠»ァィゥェォッャュョヮヵヶっぁぃぅぇぉっゃゅょゎ‐゠–〜ー?!！？‼⁇⁈⁉・:;。.";

    /// <summary>Opening marks never end a line.</summary>
    public const string NeverLast = "(（[｛〔〈《「『【〘〖〝‘“｟«";

    /// <summary>Characters before which a line never breaks, so that words and numbers stay whole.</summary>
    public const string InWords = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>=/().,";

    private static readonly SearchValues<char> First = SearchValues.Create(NeverFirst);
    private static readonly SearchValues<char> Last = SearchValues.Create(NeverLast);
    private static readonly SearchValues<char> Words = SearchValues.Create(InWords);

    public static bool IsNeverFirst(char letter) => First.Contains(letter);
    public static bool IsNeverLast(char letter) => Last.Contains(letter);
    public static bool IsInWord(char letter) => Words.Contains(letter);

    /// <summary>Whether a line may break between the two characters.</summary>
    public static bool IsAllowedBetween(char letter, char next) => !IsInWord(next) && !IsNeverFirst(next) && !IsNeverLast(letter);
}
