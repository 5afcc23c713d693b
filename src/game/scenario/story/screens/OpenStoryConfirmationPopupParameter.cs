namespace Orvane;

/// <summary>A question before a story. The callbacks run after the popup has closed.</summary>
public sealed class OpenStoryConfirmationPopupParameter : ControllerParameter
{
    public string title = "";
    public string message = "";
    public Action? onPushYesBtn;
    public Action? onPushNoBtn;
}
