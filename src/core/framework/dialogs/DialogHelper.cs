namespace Orvane.Commons;

public static class DialogHelper
{
    /// <summary>Opens a message dialog with an OK button.</summary>
    public static void CreateDialog(string title, string message) =>
        MessageDialogController.Create(new MessageDialogParameter(title, message));

    /// <summary>Makes a dialog's panel taller if its texts do not fit.</summary>
    public static void GrowPanelToFit(Rectangle texts)
    {
        texts.LayOut();
        if (texts.PreferredSize.Y > texts.Height)
            texts.Object.Parent!.Rectangle!.Height += texts.PreferredSize.Y - texts.Height;
    }
}
