namespace Orvane;

/// <summary>A player and the buttons below the panel, from left to right. The third needs <see cref="hasThreeButton"/>.</summary>
public sealed class FriendPopupParameter : ControllerParameter
{
    public bool hasThreeButton;
    public Friend? Friend;
    public string title = "フォロー、フォロワー情報";
    public Action? onPushThirdButton;
    public Action? onPushSecondButton;
    public Action? onPushFirstButton;
    public string FirstButtonText = "いいえ";
    public string SecondButtonText = "はい";
    public string ThirdButtonText = "閉じる";
    public ButtonType FirstButtonType = ButtonType.DefaultIcon;
    public ButtonType SecondButtonType = ButtonType.OkIcon;
    public ButtonType ThirdButtonType = ButtonType.RiskIcon;
    public bool FirstButtonIsActive = true;
    public bool SecondButtonIsActive = true;
    public bool ThirdButtonIsActive = true;
}
