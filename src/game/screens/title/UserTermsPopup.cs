/*
 * Takes the player's name and agreement, and sends the name to the server. Either input refreshes
 * the OK button, which needs both a name that is not blank and a checked toggle. The local name is
 * changed and saved, and the popup closed, only when the request has completed.
 */
using Orvane.Users;

namespace Orvane.UserTermsPopups;

/// <summary>The view of the name and agreement popup.</summary>
public sealed class UserTermsPopup : RootObject
{
    private readonly TextField _inputField = null!;
    private readonly Toggle _toggle = null!;
    private readonly Button _okButton = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _okButton.IsInteractable = false;
        base.WillAppear(parameter, completion);
    }

    private void OnChangedUserPlayerName(string playerName)
    {
        // Cleaning comes first because RefreshOkButton reads the field, not the playerName
        // argument.
        UIHelper.CleanName(_inputField);
        RefreshOkButton();
    }

    private void OnChangedAgreementToggle(bool isOn) => RefreshOkButton();

    private void RefreshOkButton() => _okButton.IsInteractable = !string.IsNullOrWhiteSpace(_inputField.Content) && _toggle.IsOn;

    private void OnPressServiceTermsBtn() => PopupController.Create<ServiceTermsPopupController>();

    private void OnPressOkBtn()
    {
        // The name is read once, so the name saved later is the one sent, even if the field
        // changes meanwhile.
        var name = _inputField.Content;
        var request = new ChangeNameRequest();
        request.SetName(name);
        Net.Instance.AddRequest(request).Next(() =>
        {
            GameData.Instance.Player.Name = name;
            GameData.Instance.Save();
            AdTrackManager.Instance.TracEvent(AdTrackManager.EventType.Signup);
            ClosePopup(notifyParent: false);
        }).Request(Net.RequestingLevel.Must);
    }
}
