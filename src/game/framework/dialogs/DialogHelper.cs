namespace Orvane.Commons;

public static class DialogHelper
{
    /// <summary>Tells the player something.</summary>
    public static void CreateDialog(string title, string message) =>
        MessageDialogController.Create(new MessageDialogParameter(title, message));
}
