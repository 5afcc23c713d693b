namespace Orvane.Tests;

public sealed class TextTests
{
    [Theory]
    [InlineData("あい<color=red>う</color>え", 4)]
    [InlineData("<color=\"#ff8800\">あ</color><b>い</b><i>う</i>", 3)]
    [InlineData("<color='red'>あ</color>", 1)]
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
    [InlineData("ホストが退出したため、部屋は閉鎖されます", "ホストが退出したため、|部屋は閉鎖されます")]
    [InlineData("報酬をプレゼントBoxに送りました。", "報酬をプレゼントBoxに|送りました。")]
    [InlineData("<b>きょうはミルクを</b>のみほしましょう", "<b>きょうはミルクを</b>|のみほしましょう")]
    [InlineData("ネコをえらび、おもいきり引っぱって、はなしましょう", "ネコをえらび、|おもいきり引っぱって、|はなしましょう")]
    [InlineData("足りないためプレイできません", "足りないためプレイ|できません")]
    [InlineData("The quick brown foxes jumped over it", "The quick brown foxes|jumped over it")]
    public void Inserted_line_breaks_fall_between_phrases(string text, string lines)
    {
        using var test = TestGame.Empty();
        var label = Label(test);
        label.Object.Rectangle!.Width = 261;
        Assert.Equal(lines.Split('|'), label.InsertLineBreaks(text).Split('\n'));
    }

    [Theory]
    [InlineData("ああああああ", 2)]
    [InlineData("あああああ。", 2)]
    [InlineData("ああ、いいいいいいい", 2)]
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

    [Theory]
    [InlineData(5, false, 20)]
    [InlineData(6, false, 16)]
    [InlineData(30, false, 12)]
    [InlineData(5, true, 20)]
    [InlineData(12, true, 16)]
    public void A_shrinking_label_uses_the_largest_size_that_fits(int characters, bool wraps, float expected)
    {
        using var test = TestGame.Empty();
        var label = Label(test);
        (label.Shrinks, label.Wraps, label.Content) = (true, wraps, new string('あ', characters));
        label.Object.Rectangle!.Size = new(101, 60);
        Assert.Equal(expected, label.DrawnSize);
        label.Object.Rectangle.Width = 1000;
        Assert.Equal(20, label.DrawnSize);
    }

    private static Text Label(TestGame test)
    {
        var label = new GameObject("label").Add<Text>();
        label.Font = test.Game.Library.Load<Font>("Bold");
        label.TextSize = 20;
        return label;
    }
}
