namespace Orvane;

/// <summary>
/// A question with two or three answers. The first button is the "no", the second the "yes"; the third one closes, and is there only
/// in the form with three.
/// </summary>
public sealed class CommonPopupParameter : ControllerParameter
{
    public bool hasThreeButton;
    public string? title;
    public string? message;
    public string? warningMessage;
    public float messageLineSpacing = 0.7f;
    public int messageFontSize = 24;
    public Action? onPushFirstButton;

    /// <summary>Runs in place of closing, when the first button has no other action.</summary>
    public Action? onPushFirstButtonNotClose;
    public Action? onPushSecondButton;
    public Action? onPushThirdButton;
    public string? FirstButtonText = "いいえ";
    public string? SecondButtonText = "はい";
    public string? ThirdButtonText = "閉じる";
    public ButtonType FirstButtonType = ButtonType.DefaultIcon;
    public ButtonType SecondButtonType = ButtonType.OkIcon;
    public ButtonType ThirdButtonType = ButtonType.RiskIcon;
    public bool IsBlockBackKey;
    public bool CloseWithNotifyParent;
}
