using System.Text;
using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>
/// Wraps a label's text by Japanese line-breaking rules: no line starts with a closing bracket, small kana or punctuation, no
/// line ends with an opening bracket, and Latin words stay whole.
/// </summary>
[Needs(typeof(Text))]
public sealed partial class HyphenationJpn : Component
{
    /// <summary>The text last given to <see cref="SetText"/>.</summary>
    public string text { get; private set; } = "";

    public float textWidth
    {
        get => Object.Rectangle!.Width;
        set => Object.Rectangle!.Width = value;
    }

    public float fontSize
    {
        get => Label.TextSize;
        set => Label.TextSize = value;
    }

    private Text Label => Object.Get<Text>()!;

    public static bool CHECK_HYP_FRONT(char letter) => LineBreaks.IsNeverFirst(letter);
    public static bool CHECK_HYP_BACK(char letter) => LineBreaks.IsNeverLast(letter);
    public static bool IsLatin(char letter) => LineBreaks.IsInWord(letter);

    public static float GetSpaceWidth(Text textComp) => GetTextWidth(textComp, "m m") - GetTextWidth(textComp, "mm");

    /// <summary>The text's width on a single line, excluding markup.</summary>
    public static float GetTextWidth(Text textComp, string message) => textComp.WidthOf(message);

    public void SetText(string? text)
    {
        this.text = text ?? "";
        UpdateText(this.text);
    }

    /// <summary>Like <see cref="SetText"/>, but the lines end between phrases where they can.</summary>
    public void SetPhrases(string? text) => SetText(Label.InsertLineBreaks(text ?? ""));

    public void UpdateText(string str) => Label.Content = GetFormatedText(Label, str);

    /// <summary>Returns the text with line breaks inserted and turns off the label's own wrapping.</summary>
    public string GetFormatedText(Text textComp, string msg)
    {
        textComp.Wraps = false;
        if (string.IsNullOrEmpty(msg))
            return "";

        var maxWidth = textWidth;
        var width = 0f;
        var formatted = new StringBuilder(msg.Length + 8);
        foreach (var word in GetWordList(msg))
        {
            if (word == "\n")
            {
                width = 0;
            }
            else
            {
                var wordWidth = word == " " ? GetSpaceWidth(textComp) : GetTextWidth(textComp, word);
                width += wordWidth;
                if (width > maxWidth)
                {
                    formatted.Append('\n');
                    width = wordWidth;
                }
            }
            formatted.Append(word);
        }
        return formatted.ToString();
    }

    /// <summary>Splits a text at every position where a line may break.</summary>
    public List<string> GetWordList(string str)
    {
        str = str.ReplaceLineEndings("\n");
        var tags = RITCH_TEXT_REPLACE().Matches(str);
        var words = new List<string>();
        var start = 0;
        for (var i = 0; i < str.Length; i++)
        {
            if (!EndsAfter(i))
                continue;
            words.Add(str[start..(i + 1)]);
            start = i + 1;
        }
        return words;

        bool EndsAfter(int i)
        {
            if (i == str.Length - 1 || str[i] == '\n' || str[i + 1] == '\n')
                return true;
            return !IsLatinAt(i) && CHECK_HYP_BACK(LetterUpTo(i - 1)) && !CHECK_HYP_FRONT(LetterFrom(i + 1))
                || !IsLatinAt(i + 1) && !CHECK_HYP_FRONT(str[i + 1]) && !CHECK_HYP_BACK(LetterUpTo(i));
        }

        // A markup tag counts as one word: a break inside it would stop it from being parsed.
        bool IsLatinAt(int i) => IsLatin(str[i]) || TagAt(i) is not null;

        // Tags are invisible, so skip them: an opening bracket before a tag stays with the character after the tag.
        char LetterUpTo(int i)
        {
            while (i >= 0 && TagAt(i) is { } mark)
                i = mark.Index - 1;
            return i < 0 ? '\0' : str[i];
        }

        char LetterFrom(int i)
        {
            while (i < str.Length && TagAt(i) is { } mark)
                i = mark.Index + mark.Length;
            return i < str.Length ? str[i] : '\0';
        }

        Match? TagAt(int i) => tags.FirstOrDefault(mark => i >= mark.Index && i < mark.Index + mark.Length);
    }

    [GeneratedRegex(@"<color=[^>]*>|</color>|<size=\d+>|</size>|<b>|</b>|<i>|</i>")]
    private static partial Regex RITCH_TEXT_REPLACE();
}
