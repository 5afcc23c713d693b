/*
 * Tests the helpers that turn numbers, times and names into what the interface shows. Cases that
 * need game objects, sprites or the game's clock create a test game; the pure formatting ones call
 * UIHelper directly.
 */
namespace Orvane.Tests;

public sealed class UIHelperTests
{
    /// <summary>
    /// With isMilliSecond a third part shows hundredths: 65.25 becomes 1:05:25. Minutes are not
    /// carried into hours, so 3725 seconds are 62:05. Negative times show as zero, and the dashes
    /// appear only for zero, not for 0.05.
    /// </summary>
    [Theory]
    [InlineData(0, true, true, true, "--:--:--")]
    [InlineData(0, false, true, true, "--:--:--")]
    [InlineData(0, true, true, false, "00:00:00")]
    [InlineData(-3, false, false, false, "0:00")]
    [InlineData(65.25, true, false, false, "1:05:25")]
    [InlineData(65.25, false, true, false, "01:05")]
    [InlineData(0.05, true, true, true, "00:00:05")]
    [InlineData(3725, false, true, false, "62:05")]
    public void Times_are_formatted_as_minutes_and_seconds(
        float seconds, bool isMilliSecond, bool isZeroPadding, bool isEmptyIfZero, string expected) =>
        Assert.Equal(expected, UIHelper.TimeFormat(seconds, isMilliSecond, isZeroPadding, isEmptyIfZero));

    [Theory]
    [InlineData(0, false, "0")]
    [InlineData(1, true, "1")]
    [InlineData(99, true, "99")]
    [InlineData(100, true, "！")]
    public void A_badge_is_hidden_at_0_and_shows_an_exclamation_mark_above_99(int count, bool isShown, string text)
    {
        using var test = TestGame.Empty();
        var badge = test.Open("kit/badge");
        // Inactive objects are included because a count of 0 switches the badge off, and its text
        // must still be found and read "0".
        UIHelper.SetBadge(badge, badge.InChildren<Text>(includeInactive: true)!, count);
        Assert.Equal(isShown, badge.ActiveSelf);
        Assert.Equal(text, badge.InChildren<Text>(includeInactive: true)!.Content);
    }

    [Theory]
    [InlineData(59.9, "59秒")]
    [InlineData(3599, "59分")]
    [InlineData(86399, "23時間")]
    [InlineData(86400, "1日")]
    public void The_last_login_uses_the_largest_whole_unit(double seconds, string expected)
    {
        using var test = TestGame.Empty();
        var now = test.Game.Time.Date;
        // Units are cut off, not rounded: 3599 seconds are 59.98 minutes and show as 59. Both
        // dates come from one reading of the clock, so the difference is exact.
        Assert.Contains(expected, UIHelper.LastLogin(now, now.AddSeconds(-seconds)), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(105, "105")]
    [InlineData(1005, "5")]
    public void Digit_pictures_never_show_leading_zeros(int number, string expected)
    {
        using var test = TestGame.Empty();
        // Ten arbitrary sprites serve as digits. Only their index matters, which is how the check
        // below reads the number back.
        Sprite[] digits = [.. test.Game.Library.NamesOf<Sprite>().Take(10).Select(test.Game.Library.Load<Sprite>)];
        Picture[] places = [.. Enumerable.Range(0, 3).Select(_ => new GameObject("place").Add<Picture>())];
        UIHelper.CreateBmpFont(number, places, digits);
        var shown = places.Where(place => place.Object.ActiveSelf).Select(place => Array.IndexOf(digits, place.Sprite));
        // The first place holds the ones, so the order is reversed for reading. 1005 does not fit
        // three places: the thousands are dropped, and the zeros left in front of the 5 are
        // hidden.
        Assert.Equal(expected, string.Concat(shown.Reverse()));
    }

    [Fact]
    public void Numbers_get_separators_and_signs_and_names_lose_emoji()
    {
        Assert.Equal(("999", "1,000", "+0.5", "-2", "0"), (
            UIHelper.WithComma(999), UIHelper.WithComma(1000), UIHelper.WithSymbol(0.5f), UIHelper.WithSymbol(-2), UIHelper.WithSymbol(0)));
        Assert.Equal("ネコcat猫", UIHelper.RemoveSurrogateChar("ネコ🐈cat猫"));
        Assert.Equal("ネコ1", UIHelper.RemoveSurrogateChar("ネ🐈\u200D🐾\uFE0Fコ1\uFE0F\u20E3"));
        // A joiner takes the sign after it along, so the square and the first ♀ vanish with their
        // emoji, while the ♀ that stands alone at the end stays.
        Assert.Equal("黒ネコ♀", UIHelper.RemoveSurrogateChar("黒🐈\u200D⬛ネ🙋🏽\u200D♀\uFE0Fコ♀"));
    }
}
