namespace Orvane.RoomAuthenticatePopups;

/// <summary>Asks for the password of a private room. The host checks it once the player has joined.</summary>
public sealed class RoomAuthenticatePopup : RootObject
{
    private readonly TextField _secretNumber = null!;
    private readonly Button _secondButton = null!;

    private QuestParameter _questParameter = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParameter = (QuestParameter)parameter!;
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => _secretNumber.Focus();

    public override void Disappear() => _secretNumber.Blur();

    private void EnablePressButton(string text) => _secondButton.IsInteractable = text.Length == _secretNumber.MaxLength;

    private void OnCancel()
    {
        _questParameter.UseOwnChapter();
        GetController<PopupController>().OnClose();
    }

    private void OnEnter()
    {
        _questParameter.roomJoinInfo!.secret = _secretNumber.Content;
        ClosePopup(notifyParent: false);
        Frameworks.Controller.Create<RoomStandByController>(_questParameter);
    }
}
