namespace Orvane.Informations;

/// <summary>The reader with the four commands that a page can send: gacha, event, link and store.</summary>
public sealed class InformationBrowser : BrowserEngine
{
    /// <summary>The news popup, or null if another view embeds the reader.</summary>
    public InformationPopup? RootPopup { get; set; }

    public override bool OnWebViewShouldClose()
    {
        RootPopup?.GoBack();
        return false;
    }

    /// <summary>Opens an address, after the question if it leads outside the game.</summary>
    public void Confirm(string message, string? address)
    {
        Hide();
        CommonPopupController.AskToLeave(address, "確認", message, "はい", onRefused: Show, action: () =>
        {
            Show();
            AddressOpener.Open(address);
        });
    }

    protected override void OnReceivedMessage(string command, IReadOnlyDictionary<string, string> parameters) =>
        CommandFactory.Create(command, parameters)?.Execute(this);
}
