using System.Net;

namespace Orvane.Server;

/// <summary>The plain pages that the server shows in a web browser, for links that must work outside the game.</summary>
internal static class WebPages
{
    private const string GameName = "ミルフィオ";
    private const string HowToOpen = "このページのアドレスをコピーして、ゲームのホーム画面で貼り付け（Ctrl+V）してください。";

    /// <summary>The page for an address that has none, such as the invitation of a player who is gone.</summary>
    public static string Missing { get; } = Render(
        "ページが見つかりません", ["リンクが切れているか、招待した人のデータがもうありません。リンクを送った人に聞いてください。"]);

    /// <summary>Returns the HTML for a path, or null if there is no such page.</summary>
    public static string? Find(string path, Records records, Store store) => path.Split('/') switch
    {
        ["", "pages", var name] when records.All<Page>().FirstOrDefault(page => page.IsForBrowser && page.Name == name) is { } page =>
            Render(page.Title, page.Lines),
        ["", "v", var code] when store.FindByCode(code) is not null => Invitation(code),
        ["", "r", var code] when store.FindByCode(code) is { } player => InvitationProgress(player, records),
        ["", "line" or "twitter", "join", _] => Render("ルームへの招待", ["なかまが、ルームで待っています。", HowToOpen]),
        _ => null,
    };

    private static string Invitation(string code) => Render(
        "招待がとどいています",
        [
            "ミルフィオで、いっしょに遊びませんか。同じサーバーにつないで、ゲームをはじめてください。",
            HowToOpen,
            $"「メニュー」→「フレンド」→「IDでさがす」で {code} を入れると、招待した人が見つかります。",
            "おたがいにフォローすると、プレゼントがもらえます（それぞれ五人まで）。とどくのは、ワールド1をクリアしてからです。",
        ]);

    /// <summary>Anyone with the code can open this page, so it names no players.</summary>
    private static string InvitationProgress(Player player, Records records) => Render(
        $"招待の成立 {player.InvitedIds.Count}人",
        records.All<InvitationGift>().Select(gift => $"{gift.Id}人め「{gift.Name}」：{(gift.Id <= player.InvitedIds.Count ? "成立" : "まだ")}"));

    private static string Render(string title, IEnumerable<string> paragraphs) => $"""
        <!doctype html>
        <html lang="ja"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <title>{WebUtility.HtmlEncode(title == GameName ? title : $"{title} - {GameName}")}</title>
        <body style="max-width:36em;margin:3em auto;padding:0 1em;font-family:sans-serif;line-height:1.8;color:#4A2C1A;background:#FFF6E3">
        <h1>{WebUtility.HtmlEncode(title)}</h1>
        {string.Concat(paragraphs.Select(text => $"<p>{WebUtility.HtmlEncode(text)}</p>"))}
        </body></html>
        """;
}
