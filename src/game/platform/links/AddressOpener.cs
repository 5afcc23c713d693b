namespace Orvane;

/// <summary>
/// Opens addresses from pages, records and the server. A desktop hands unknown schemes and file paths to arbitrary programs, so only
/// web and mail addresses leave the game.
/// </summary>
public static class AddressOpener
{
    public const string PagePrefix = "page:";
    public const string GiftPrefix = "gift:";

    private static readonly Local<Signal<string>> Gift = new(() => new Signal<string>());

    /// <summary>Raised with the code of a "gift:CODE" address.</summary>
    public static Signal<string> GiftOpened => Gift.Value;

    /// <summary>Opens "page:NAME" in the reader, "gift:CODE" in the gift flow, and http, https and mailto with the system.</summary>
    /// <returns>False if the address was refused, which is logged.</returns>
    public static bool Open(string? address)
    {
        if (NameAfter(PagePrefix, address) is not null)
        {
            PopupController.Create(ScreenNames.InformationPopup, new PagePopupParameter { address = address! });
        }
        else if (NameAfter(GiftPrefix, address) is { } code)
        {
            GiftOpened.Invoke(code);
        }
        else if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" or "mailto")
        {
            if (!Game.Current.Device.OpenLink(uri))
                Copy(uri);
        }
        else
        {
            Game.Current.Log.Warning($"Refused to open the address \"{address}\".");
            return false;
        }
        return true;
    }

    /// <summary>Whether the address is opened in the game itself: a page or a gift.</summary>
    public static bool IsOwn(string? address) => NameAfter(PagePrefix, address) is not null || NameAfter(GiftPrefix, address) is not null;

    /// <summary>The name in an address of the game's own, or null if the address has another prefix or no name.</summary>
    public static string? NameAfter(string prefix, string? address) =>
        address?.Length > prefix.Length && address.StartsWith(prefix, StringComparison.Ordinal) ? address[prefix.Length..] : null;

    /// <summary>Lets the player open the page elsewhere. A mail is copied as readable text.</summary>
    private static void Copy(Uri uri)
    {
        var text = uri.Scheme == Uri.UriSchemeMailto ? Uri.UnescapeDataString(uri.AbsoluteUri) : uri.AbsoluteUri;
        var advice = Game.Current.Device.Clipboard.SetText(text) ? "\nコピーしたので、ブラウザなどに\n貼り付けてください。" : "";
        MessageDialogController.Create(new MessageDialogParameter("リンク", "リンクを開けませんでした。" + advice));
    }
}
