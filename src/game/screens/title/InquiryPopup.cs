/*
 * Builds a mailto link from a subject and a body template and opens it. Each topic button passes
 * its subject and template name to SendAndClose, which sends the mail through SendMail and then
 * closes the popup. The static methods need no popup, so other screens can call them directly.
 */
using System.Text;

namespace Orvane.InquiryPopups;

/// <summary>Opens a support mail with the player and device details filled in.</summary>
public sealed class InquiryPopup : RootObject
{
    /// <param name="template">Name of the body text, such as "Mail/Bug".</param>
    public static void SendMail(string subject, string template) => SendMail(GameText.Instance.InquiryTo, subject, template);

    /// <summary>Uses the address built into the program, so it works before anything is downloaded.</summary>
    public static void SendMailLocal(string subject, string template) => SendMail(ClientConfig.LocalInquiryTo, subject, template);

    public static void SendMail(string mailto, string subject, string template)
    {
        // The tags are filled in before the body is escaped, so a "&" or a line break in a
        // player's name cannot split the link. If ReadText returns null, the mail opens with an
        // empty body.
        var body = ReplaceTags(Game.Current.Library.ReadText($"settings/{template}.txt") ?? "");
        AddressOpener.Open($"mailto:{mailto}?subject={MailEscapeURL(subject)}&body={MailEscapeURL(body)}");
    }

    /// <summary>
    /// "A&amp;B C" becomes "A%26B%20C". A space must be %20 here, because mail programs may show a
    /// "+" as it is.
    /// </summary>
    public static string MailEscapeURL(string text) => Uri.EscapeDataString(text);

    /// <summary>
    /// Tags are matched exactly, including case, and a tag not listed here stays in the text.
    /// </summary>
    public static string ReplaceTags(string text) => new StringBuilder(text)
        .Replace("{ID}", GameData.Instance.Player.Id)
        .Replace("{名前}", GameData.Instance.Player.Name)
        .Replace("{機種}", SystemInfo.DeviceModel)
        .Replace("{バージョン}", ClientConfig.GetDisplayInformation())
        .Replace("{デバイス}", SystemInfo.DeviceUniqueIdentifier)
        .ToString();

    private void OnPressPricedCoinErrorBtn() => SendAndClose("お問い合わせ ダイヤ購入エラー", "Mail/CoinErrorAndroid");
    private void OnPressRequestBtn() => SendAndClose("お問い合わせ 要望", "Mail/Request");
    private void OnPressBugBtn() => SendAndClose("お問い合わせ 不具合報告", "Mail/Bug");
    private void OnPressLostCodeBtn() => SendAndClose("お問い合わせ 引き継ぎコード紛失", "Mail/LostCode");
    private void OnPressOtherBtn() => SendAndClose("お問い合わせ", "Mail/Other");

    private void SendAndClose(string subject, string template)
    {
        SendMail(subject, template);
        GetController<InquiryPopupController>().OnClose();
    }
}
