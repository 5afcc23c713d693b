namespace Orvane;

/// <summary>Builds the addresses that share the game's links. The texts are in settings/InviteMessage.</summary>
public static class UrlFactory
{
    private const string LineUrl = "https://line.me/R/msg/text/?";
    private const string TwitterUrl = "https://twitter.com/intent/tweet?text=";

    public static string LineInviteURL => LineUrl + Invitation("LineInvite", "line");
    public static string TwitterInviteURL => TwitterUrl + Invitation("TwitterInvite", "twitter");
    public static string MailInviteURL => $"mailto:?subject={Uri.EscapeDataString("ミルフィをやろう！")}&body={Invitation("MailInvite", "mail")}";

    public static string GetAsset(string name) => Game.Current.Library.ReadText($"settings/InviteMessage/{name}.txt")!.TrimEnd();

    /// <summary>An invitation text with the player's link, escaped for a query.</summary>
    private static string Invitation(string template, string channel) =>
        Uri.EscapeDataString(GetAsset(template).Replace("{url}", $"{ClientConfig.InviteUrl}?f={channel}"));
}
