using System.Text;
using System.Text.RegularExpressions;

namespace Orvane.Battles;

/// <summary>Wraps short Japanese texts between phrases. A label's own wrapping would break them inside a word.</summary>
public static partial class PhraseWrapper
{
    /// <param name="text">A text without line breaks.</param>
    /// <param name="lineLength">The most characters per line; a longer phrase is left whole.</param>
    public static string Wrap(string text, int lineLength)
    {
        var wrapped = new StringBuilder();
        var used = 0;
        foreach (var phrase in PhraseBoundary().Split(text))
        {
            if (used > 0 && used + phrase.Length > lineLength)
            {
                wrapped.Append('\n');
                used = 0;
            }
            wrapped.Append(phrase);
            used += phrase.Length;
        }
        return wrapped.ToString();
    }

    /// <summary>After punctuation or the particle を, and where another particle is followed by a word that is not in hiragana.</summary>
    [GeneratedRegex("(?<=[、。を])(?=[^、。])|(?<=[がにのとでもはへ])(?=[^ぁ-んー、。])")]
    private static partial Regex PhraseBoundary();
}
