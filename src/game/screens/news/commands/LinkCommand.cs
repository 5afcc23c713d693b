namespace Orvane.Informations;

/// <summary>Offers to open an address outside the game.</summary>
public sealed class LinkCommand(string? name, string? url) : ICommand
{
    public void Execute(InformationBrowser browser) => browser.Confirm($"ブラウザで{name}を開きます。よろしいですか？", url);
}
