/*
 * Tests line breaking for Japanese text: first the split into units that must stay together, then
 * the wrapped result in a label of a given width.
 */
namespace Orvane.Tests;

public sealed class HyphenationJpnTests
{
    [Theory]
    [InlineData("これは「テスト」です。", "こ|れ|は|「テ|ス|ト」|で|す。")]
    [InlineData("Lv 24です", "Lv| 24|で|す")]
    [InlineData("あ\r\nい", "あ|\n|い")]
    [InlineData("<color=#ff0000>赤い</color>と<color=\"blue\">青い</color>", "<color=#ff0000>|赤|い</color>|と<color=\"blue\">|青|い</color>")]
    [InlineData("「やっと」「え」", "「やっ|と」|「え」")]
    [InlineData("は「<b>い</b>」と", "は|「<b>い</b>」|と")]
    public void Lines_may_end_only_between_words(string text, string words)
    {
        using var test = TestGame.Empty();
        Assert.Equal(words.Split('|'), Label(test, 100).GetWordList(text));
    }

    /// <summary>
    /// At size 20, five full characters fill 100 of the 101 units. "。" may not begin a line, so the
    /// character before it moves down too. Tags take up no width.
    /// </summary>
    [Theory]
    [InlineData("ああああああああ", "あああああ\nあああ")]
    [InlineData("あああああ。いい", "ああああ\nあ。いい")]
    [InlineData("あああああ\nああああ", "あああああ\nああああ")]
    [InlineData("<color=red>あああ</color>ああ<b>い</b>い", "<color=red>あああ</color>ああ<b>\nい</b>い")]
    [InlineData("", "")]
    public void A_text_is_wrapped_to_the_label_width(string text, string lines)
    {
        using var test = TestGame.Empty();
        var label = Label(test, 101);
        label.SetText(text);
        Assert.Equal(lines, label.Object.Get<Text>()!.Content);
        // The label keeps the unwrapped text; only the Text component receives the line breaks.
        Assert.Equal(text, label.text);
    }

    private static HyphenationJpn Label(TestGame test, float width)
    {
        var label = new GameObject("label").Add<HyphenationJpn>();
        label.Object.Get<Text>()!.Font = test.Game.Library.Load<Font>("Bold");
        label.fontSize = 20;
        label.textWidth = width;
        return label;
    }
}
