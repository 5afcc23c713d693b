namespace Orvane.FriendPopups;

public sealed class FriendPopup : RootObject
{
    private const float ThreeButtonWidth = 176;

    private readonly Text _title = null!;
    private readonly GameObject _partyRoot = null!;
    private readonly PlayerStatus _playerStatus = null!;

    /// <summary>First, second, third.</summary>
    private readonly Button[] _buttons = null!;

    private FriendPopupParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (FriendPopupParameter)parameter!;
        _title.Content = _param.title;
        _playerStatus.Set(_param.Friend!, uiEvent: null);
        PartyHelper.CreateFlipbook(_partyRoot, _param.Friend!.Party);
        SetButton(_buttons[0], _param.FirstButtonText, _param.FirstButtonType, _param.FirstButtonIsActive);
        SetButton(_buttons[1], _param.SecondButtonText, _param.SecondButtonType, _param.SecondButtonIsActive);
        SetButton(_buttons[2], _param.ThirdButtonText, _param.ThirdButtonType, _param.ThirdButtonIsActive);
        _buttons[2].Object.ActiveSelf = _param.hasThreeButton;
        base.WillAppear(parameter, completion);
    }

    private void SetButton(Button button, string text, ButtonType type, bool isActive)
    {
        ButtonHelper.SetType(button.Object, type);
        button.Object.InChildren<Text>(includeInactive: true)!.Content = text;
        button.IsInteractable = isActive;
        if (_param.hasThreeButton)
            button.Object.Rectangle!.Width = ThreeButtonWidth;
    }

    private void OnPressNoBtn() => CloseAndRun(_param.onPushFirstButton);
    private void OnPressYesBtn() => CloseAndRun(_param.onPushSecondButton);
    private void OnPressCloseBtn() => CloseAndRun(_param.onPushThirdButton);

    private void CloseAndRun(Action? action)
    {
        ClosePopup(notifyParent: false);
        action?.Invoke();
    }
}
