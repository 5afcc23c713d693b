/*
 * Sends each menu button to its screen, popup or web page and keeps the label of the NicoNico
 * button up to date. The shop and title buttons hand their action to NicoNicoManager.PauseBefore
 * instead of running it themselves. OnFrame and OnPressNicoNicoBtn both go by IsActive, so label
 * and action follow the same state.
 */
namespace Orvane.MenuPopups;

/// <summary>The view of the menu tab.</summary>
public sealed class MenuPopup : RootObject
{
    private const int LabelRefreshFrames = 30;

    private readonly Text _niconicoBtnText = null!;

    protected override void OnFrame()
    {
        // The label can lag behind the state by up to 29 frames, about half a second at 60 frames
        // a second.
        if (Time.Frame % LabelRefreshFrames == 0)
            _niconicoBtnText.Content = NicoNicoManager.IsActive ? "設定/終了" : "生放送";
    }

    private void OnPressFriendSelectBtn() => Frameworks.Controller.Create<FriendSelectController>();
    private void OnPressOptionBtn() => Frameworks.Controller.Create<OptionController>();
    private void OnPressHelpBtn() => AddressOpener.Open(ClientConfig.HelpUrl);
    private void OnPressProfileBtn() => Frameworks.Controller.Create<ProfileController>();
    private void OnPressPartyLibraryBtn() => PopupController.Create<PartyLibraryController>();
    private void OnPressShopBtn() => NicoNicoManager.PauseBefore(ApHealHelper.CreateShopFromFooterIfVerified);
    private void OnPressItemSelectPopupBtn() => PopupController.Create<ItemSelectPopupController>();
    private void OnPressTitleBtn() => NicoNicoManager.PauseBefore(() => Frameworks.Controller.Create<TitleController>());
    private void OnPressInviteBtn() => Frameworks.Controller.Create<InviteController>();

    private void OnPressNicoNicoBtn()
    {
        // Tested first, so that Instance is not used while the feature is disabled.
        if (!NicoNicoManager.IsEnabled)
            NicoNicoManager.Popup.UnsupportedError();
        else if (NicoNicoManager.IsActive)
            NicoNicoManager.Instance.ShowNicoNicoMenu();
        else
            NicoNicoManager.Instance.ShowPortalView();
    }
}
