namespace Orvane;

public static class PopupControllerExtensions
{
    /// <summary>Highlights a tab of the menu below the popup, if there is one.</summary>
    public static void SetFooterStatus(this PopupController popup, FooterStatus status)
    {
        if (PrefabControllerActivator.SharedInstance.CurrentRootController is MenuController)
            MenuController.SetFooterStatus(status);
    }
}
