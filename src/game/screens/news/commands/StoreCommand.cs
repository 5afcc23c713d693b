/*
 * Asks before opening the store address, naming the app if the page gave a name; without an
 * address it only shows a notice that the app is for iOS.
 */
namespace Orvane.Informations;

/// <summary>Opens an app's page, by default in the store.</summary>
public sealed class StoreCommand(string? name, string? address) : ICommand
{
    public void Execute(InformationBrowser browser)
    {
        if (string.IsNullOrEmpty(address))
            DialogHelper.CreateDialog("確認", "このアプリはiOS専用です");
        else if (string.IsNullOrEmpty(name))
            browser.Confirm("ストアを開きます。よろしいですか？", address);
        else
            browser.Confirm($"ストアで{name}を開きます。よろしいですか？", address);
    }
}
