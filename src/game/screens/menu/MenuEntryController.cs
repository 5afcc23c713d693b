namespace Orvane;

/// <summary>Base class of the screens that the menu tab leads to.</summary>
public abstract class MenuEntryController : MenuController
{
    protected override FooterStatus Tab => FooterStatus.Menu;

    /// <summary>Returns to the menu, over the home screen.</summary>
    public void OnPressBackBtn() => Create<HomeController>(null, (_, _) => OpenMenu());

    private static void OpenMenu()
    {
        // Replaces the home screen's pending choice of its own tab, which would close the popup.
        SetFooterStatus(FooterStatus.Menu);
        PopupController.Create<MenuPopupController>();
    }
}
