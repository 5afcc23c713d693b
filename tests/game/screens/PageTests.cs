using System.Web;
using Orvane.Informations;

namespace Orvane.Tests;

public sealed class PageTests
{
    [Theory]
    [InlineData("https://milfio.example/a?b=c", true)]
    [InlineData("mailto:support@milfio.example", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData(@"\\host\share\run.exe", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("page:", false)]
    [InlineData(null, false)]
    public void Only_web_and_mail_addresses_reach_the_system(string? address, bool isOpened)
    {
        using var test = TestGame.Empty();
        Assert.Equal(isOpened, AddressOpener.Open(address));
        Assert.Equal(isOpened ? 1 : 0, test.Device.OpenedLinks.Count);
    }

    [Theory]
    [InlineData("https://milfio.example/?q=%E7%8C%AB", "https://milfio.example/?q=%E7%8C%AB")]
    [InlineData("mailto:support@milfio.example?subject=%E7%8C%AB", "mailto:support@milfio.example?subject=猫")]
    public void An_address_that_no_program_opens_is_copied(string address, string copied)
    {
        using var test = StartAt.Title();
        test.Device.HasBrowser = false;
        AddressOpener.Open(address);
        test.RunUntil(() => test.Shows("リンクを開けませんでした"));
        Assert.Equal(copied, test.Device.Clipboard.Text);
    }

    [Fact]
    public void A_gift_address_stays_inside_the_game()
    {
        using var test = StartAt.Home();
        var codes = new List<string>();
        AddressOpener.GiftOpened.Add(codes.Add);
        AddressOpener.Open("gift:OYASUMI");
        Assert.Equal(["OYASUMI"], codes);
        Assert.Empty(test.Device.OpenedLinks);
    }

    [Theory]
    [InlineData("page:terms", false)]
    [InlineData("gift:OYASUMI", false)]
    [InlineData("https://milfio.example", true)]
    public void The_player_is_asked_only_before_leaving_the_game(string address, bool isAsked)
    {
        using var test = StartAt.Title();
        var hasOpened = false;
        CommonPopupController.AskToLeave(address, "確認", "よろしいですか？", "はい", () => hasOpened = true);
        Assert.Equal(isAsked, !hasOpened);
        if (!isAsked)
            return;
        test.RunUntil(() => test.Shows("よろしいですか？"));
        test.Tap("YesBtn");
        test.RunUntil(() => hasOpened);
    }

    [Fact]
    public void Every_link_and_picture_of_the_pages_exists()
    {
        using var test = TestGame.Empty();
        var records = Server.Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        var pages = records.All<Server.Page>().ToArray();
        Assert.All(pages, page => Assert.True(page.Picture is null || Asset.Contains(page.Picture + ".png")));
        var targets = pages.SelectMany(page => new Page(page.Title, page.Lines).Blocks).OfType<Page.Paragraph>()
            .SelectMany(paragraph => paragraph.Spans).Select(span => span.Target).OfType<string>().ToArray();
        Assert.NotEmpty(targets);
        Assert.All(targets, target => Assert.True(Exists(target)));

        bool Exists(string target) => target.Split([':', '?'], 2) switch
        {
            ["page", var name] => pages.Any(page => page.Name == name),
            ["gift", var code] => records.All<Server.GiftCode>().Any(gift => gift.Code == code),
            ["link", var query] => Exists(Value(query, "url")),
            ["store", var query] => Exists(Value(query, "android")),
            ["event", var query] => Asset.Contains($"StageForm.{Value(query, "stage_id")}.asset"),
            ["gacha", var query] => int.TryParse(Value(query, "id"), out var gachaId) && Asset.Contains<GachaForm>(gachaId),
            _ => false,
        };

        static string Value(string query, string key) => HttpUtility.ParseQueryString(query)[key]!;
    }

    [Fact]
    public void A_page_can_be_read_on_the_title_screen()
    {
        using var test = StartAt.Title();
        AddressOpener.Open("page:terms");
        test.RunUntil(() => test.Shows("このゲームは無料です"));
    }

    [Fact]
    public void Hiding_the_window_closes_the_news()
    {
        using var test = StartAt.Home();
        test.Tap("InformationBtn");
        test.RunUntil(() => test.Shows("一週間のこよみ"));
        test.Game.IsPaused = true;
        test.RunUntil(() => !test.Shows("一週間のこよみ"));
    }
}
