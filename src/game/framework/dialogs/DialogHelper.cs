namespace Orvane.Commons;

public static class DialogHelper
{
    /// <summary>Tells the player something.</summary>
    public static void CreateDialog(string title, string message) =>
        MessageDialogController.Create(new MessageDialogParameter(title, message));

    /// <summary>Lets a dialog's panel grow until the texts on it have the room that they need.</summary>
    public static void MakeRoom(Rectangle texts)
    {
        texts.LayOut();
        if (texts.PreferredSize.Y > texts.Height)
            texts.Object.Parent!.Rectangle!.Height += texts.PreferredSize.Y - texts.Height;
    }
}
