using System.Text;

namespace Orvane.InquiryPopups;

/// <summary>Opens a support mail with the player and device details filled in.</summary>
public sealed class InquiryPopup : RootObject
{
    /// <param name="template">Name of the body text, such as "Mail/Net".</param>
    public static void SendMailLocal(string subject, string template) =>
        SendMail(ClientConfig.LocalInquiryTo, subject, Game.Current.Library.ReadText($"settings/{template}.txt") ?? "");

    private static void SendMail(string mailto, string subject, string body) =>
        Game.Current.Device.OpenLink(
            new Uri($"mailto:{mailto}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(ReplaceTags(body))}"));

    private static string ReplaceTags(string text) => new StringBuilder(text)
        .Replace("{ID}", GameData.Instance.Player.Id)
        .Replace("{名前}", GameData.Instance.Player.Name)
        .Replace("{機種}", SystemInfo.DeviceModel)
        .Replace("{バージョン}", ClientConfig.Version)
        .Replace("{デバイス}", SystemInfo.DeviceUniqueIdentifier)
        .ToString();
}
