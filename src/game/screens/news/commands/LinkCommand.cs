namespace Orvane.Informations;

/// <summary>Opens an address, by default in the browser.</summary>
public sealed class LinkCommand(string? name, string? url) : ICommand
{
    public void Execute(InformationBrowser browser) => browser.Confirm($"ブラウザで{name}を開きます。よろしいですか？", url);
}
