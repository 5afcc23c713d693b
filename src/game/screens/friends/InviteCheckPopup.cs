namespace Orvane.Invites;

public sealed class InviteCheckPopup : RootObject
{
    private void OnPressYesBtn()
    {
        ClosePopup(notifyParent: false);
        AddressOpener.Open(ClientConfig.InviteCheckUrl);
    }
}
