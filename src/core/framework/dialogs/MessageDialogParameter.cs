namespace Orvane;

public sealed class MessageDialogParameter : ControllerParameter
{
    public enum DialogType
    {
        Ok = 0,
        Close = 1,
    }

    public string? title;
    public string? message;
    public Action? onPushOkBtn;

    /// <summary>Whether the screen below refreshes when the button closes the dialog.</summary>
    public bool isNotifyParent;
    public string btnText = "OK";
    public DialogType type = DialogType.Ok;

    /// <summary>Keeps the dialog open when the button is pressed, for actions that replace the whole scene.</summary>
    public bool dontClose;

    public MessageDialogParameter() { }

    public MessageDialogParameter(string title, string message)
    {
        this.title = title;
        this.message = message;
    }
}
