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

    /// <summary>The button lets the screen below refresh itself.</summary>
    public bool isNotifyParent;
    public string btnText = "OK";
    public DialogType type = DialogType.Ok;

    /// <summary>The button leaves the dialog open: what it does ends in another place.</summary>
    public bool dontClose;

    public MessageDialogParameter() { }

    public MessageDialogParameter(string title, string message)
    {
        this.title = title;
        this.message = message;
    }
}
