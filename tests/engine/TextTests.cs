namespace Orvane.Tests;

public sealed class TextTests
{
    [Theory]
    [InlineData("あい<color=red>う</color>え", 4)]
    [InlineData("<color=\"#ff8800\">あ</color><b>い</b><i>う</i>", 3)]
    [InlineData("<size=40>あ</size>", 2)]
    [InlineData("あ\uD83D", 1)]
    public void Markup_and_lone_surrogates_have_no_width(string text, float letters)
    {
        using var test = TestGame.Empty();
        var label = Label(test);
        Assert.Equal(letters * 20, label.WidthOf(text), 2);
    }

    [Fact]
    public void Tags_are_shown_literally_when_markup_is_off()
    {
        using var test = TestGame.Empty();
        var label = Label(test);
        label.IsRich = false;
        Assert.True(label.WidthOf("<b>ネコ</b>") > 60);
    }

    [Theory]
    [InlineData("ああああああ", 2)]
    [InlineData("あああああ。", 2)]
    [InlineData("ああああああ\r\nああああああ", 4)]
    [InlineData("いい\nうう", 2)]
    [InlineData("abcdefghijklmnopqrstuvwxyz", 3)]
    public void A_text_wraps_into_its_rectangle(string text, int lines)
    {
        using var test = TestGame.Empty();
        var label = Label(test);
        label.Wraps = true;
        label.Object.Rectangle!.Size = new(101, 10);
        label.Content = "あ";
        var line = label.PreferredSize.Y;
        label.Content = "あ\nあ";
        var step = label.PreferredSize.Y - line;
        label.Content = text;
        Assert.Equal(lines, 1 + (label.PreferredSize.Y - line) / step, 3);
    }

    private static Text Label(TestGame test)
    {
        var label = new GameObject("label").Add<Text>();
        label.Font = test.Game.Library.Load<Font>("Bold");
        label.TextSize = 20;
        return label;
    }
}
