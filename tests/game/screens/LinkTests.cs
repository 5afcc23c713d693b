namespace Orvane.Tests;

public sealed class LinkTests
{
    [Theory]
    [InlineData("milfio://join/12?code=ab12&size=2&mu=345")]
    [InlineData("MILFIO://JOIN/12?code=ab12&size=2&mu=345")]
    [InlineData("http://host:5100/line/join/12?code=ab12&size=2&mu=345")]
    [InlineData("ゲームはこちら http://host/pages/store\nhttps://host/twitter/join/12?code=ab12&size=2&mu=345 待ってるよ")]
    public void A_room_link_is_found_in_any_of_its_forms(string text) =>
        Assert.Equal(new GameLink.Join(12, "ab12", RoomSizeType.Player3, "345"), GameLink.Find(text));

    [Theory]
    [InlineData("milfio://join/99999999999?code=a&size=1&mu=1")]
    [InlineData("milfio://join/1?size=1&mu=1")]
    [InlineData("milfio://shop/1")]
    [InlineData("http://gift/OYASUMI")]
    [InlineData("OYASUMI")]
    public void A_link_that_fits_no_pattern_is_dropped(string text) => Assert.Null(GameLink.Find(text));

    [Fact]
    public void Only_the_beginning_of_a_huge_text_is_searched() =>
        Assert.Null(GameLink.Find(new string(' ', 100_000) + "milfio://gift/OYASUMI"));

    [Fact]
    public void A_posted_link_keeps_its_own_parameters() => Assert.EndsWith(
        "?text=a+%e7%8c%ab%2b&url=http%3a%2f%2fh%2f1%3fcode%3da%26size%3d1", UrlFactory.TwitterTweet("a 猫+", "http://h/1?code=a&size=1"));

    [Fact]
    public void A_space_in_a_mail_is_not_a_plus_sign() => Assert.Equal("a%20b%2b", UrlFactory.MailEscapeURL("a b+"));

    [Theory]
    [InlineData("http://192.168.1.20:5100/", true)]
    [InlineData("http://127.0.0.1:35949/", false)]
    public void Posts_link_only_to_a_server_that_other_computers_reach(string server, bool hasLinks)
    {
        using var test = TestGame.Empty();
        Nets.Config.Connect(new Uri(Nets.Config.Local), "{}", new Uri(server));
        var chapter = new Chapter(11);
        string[] posts =
        [
            UrlFactory.LineInviteURL, UrlFactory.TwitterInviteURL, UrlFactory.MailInviteURL, UrlFactory.InviteLink("twitter"),
            UrlFactory.LineMultiURL(chapter, RoomSizeType.Player2, "a"), UrlFactory.TwitterMultiText(chapter),
            UrlFactory.TwitterMultiUrl(chapter, RoomSizeType.Player2, "a"), ClientConfig.SiteUrl,
        ];
        Assert.All(posts, post => Assert.Equal(hasLinks, Uri.UnescapeDataString(post).Contains(server, StringComparison.Ordinal)));
        Assert.Equal(!hasLinks, Uri.UnescapeDataString(UrlFactory.MailInviteURL).Contains("同じサーバー", StringComparison.Ordinal));
    }
}
