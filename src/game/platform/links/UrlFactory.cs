using System.Globalization;
using System.Text;

namespace Orvane;

/// <summary>Builds the links to rooms and invitations, and the addresses that post them on LINE, on Twitter or by mail.</summary>
public static class UrlFactory
{
    private const string assetName = "InviteMessage";
    private const string lineUrl = "https://line.me/R/msg/text/?";
    private const string twitterUrl = "https://twitter.com/intent/tweet?text=";
    private const string Reserved = "@&;:<>=?\"'/\\!#%+$,{}|^[]`";

    public static string LineInviteURL => lineUrl + EscapeURL(Invitation("LineInvite", "line"));
    public static string TwitterInviteURL => twitterUrl + EscapeURL(Invitation("TwitterInvite", "twitter"));

    public static string MailInviteURL =>
        $"mailto:?subject={MailEscapeURL("ミルフィをやろう！")}&body={MailEscapeURL(Invitation("MailInvite", "mail"))}";

    /// <summary>The player's invitation link, marked with the place where it is posted. Empty if posts carry no link.</summary>
    public static string InviteLink(string channel) => ClientConfig.InviteUrl is { Length: > 0 } link ? $"{link}?f={channel}" : "";

    public static string GetAsset(string name) => Game.Current.Library.ReadText($"settings/{assetName}/{name}.txt")?.TrimEnd() ?? "";

    public static string LineMultiURL(Chapter chapter, RoomSizeType roomSizeType, string code) =>
        lineUrl + EscapeURL(RoomMessage("LineMulti").Replace("{url}", RoomLink("line", chapter, roomSizeType, code)));

    public static string TwitterMultiUrl(Chapter chapter, RoomSizeType roomSizeType, string code) =>
        RoomLink("twitter", chapter, roomSizeType, code);

    public static string TwitterMultiText(Chapter chapter) =>
        RoomMessage("TwitterMulti").Replace("{stage}", QuestHelper.StageChapterName(chapter));

    public static string TwitterMultiUrlForBlowser(Chapter chapter, RoomSizeType roomSizeType, string code) =>
        TwitterTweet(TwitterMultiText(chapter), TwitterMultiUrl(chapter, roomSizeType, code));

    /// <summary>The link is escaped too, or its own parameters would become parameters of the post.</summary>
    public static string TwitterTweet(string text, string url) => $"{twitterUrl}{EscapeURL(text)}&url={EscapeURL(url)}";

    /// <summary>Mail programs do not read a plus sign as a space.</summary>
    public static string MailEscapeURL(string text) => EscapeURL(text).Replace("+", "%20");

    /// <summary>Form escaping of the text's UTF-8 bytes.</summary>
    public static string EscapeURL(string text) => string.Concat(Encoding.UTF8.GetBytes(text).Select(value =>
        value == ' ' ? "+"
        : value is < 32 or > 126 || Reserved.Contains((char)value) ? "%" + value.ToString("x2", CultureInfo.InvariantCulture)
        : ((char)value).ToString()));

    private static string Invitation(string template, string channel) =>
        Message(template).Replace("{url}", InviteLink(channel));

    private static string RoomMessage(string template) => Message(template)
        .Replace("{iosStoreUrl}", ClientConfig.IosStoreMultiInviteUrl)
        .Replace("{androidStoreUrl}", ClientConfig.AndroidStoreMultiInviteUrl);

    private static string RoomLink(string channel, Chapter chapter, RoomSizeType size, string code) =>
        ClientConfig.ForPost($"/{channel}/join/{chapter.Id}?code={code}&size={(int)size}&mu={GameData.Instance.Player.Code}");

    /// <summary>A template's first line stands for itself. The others are about the link, and are replaced if there is none.</summary>
    private static string Message(string template) =>
        ClientConfig.HasPublicServer ? GetAsset(template) : $"{GetAsset(template).Split('\n')[0]}\n{GetAsset("WithoutLink")}";
}
