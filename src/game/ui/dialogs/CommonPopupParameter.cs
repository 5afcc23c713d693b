namespace Orvane;

/// <summary>
/// The contents of a confirmation dialog. The first button is "no" and the second "yes". The third is "close", and is shown only
/// if <see cref="hasThreeButton"/> is set.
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

    /// <summary>Action for the first button that leaves the dialog open. Ignored if <see cref="onPushFirstButton"/> is set.</summary>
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

    /// <summary>Makes the back key close the dialog without an answer, for a question that both buttons act on.</summary>
    public bool BackKeyOnlyCloses;
    public bool CloseWithNotifyParent;

    /// <summary>Whether the first button loses something for good.</summary>
    public bool DiscardsOnRefusal;
}
