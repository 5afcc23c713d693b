namespace Orvane;

/// <summary>The menu tab: the list of secondary screens.</summary>
public sealed class MenuPopupController : PopupController
{
    public static string PrefabName => "MenuPopup";

    /// <summary>The frame around the menu screens.</summary>
    public static Menu? Menu => MenuController.Menu;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        MusicHelper.AddMainToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => Frameworks.Controller.Create<HomeController>();
}
