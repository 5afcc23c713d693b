/*
 * Controls the question popup, whose back key works only after the tutorial, and defines the
 * parameter that brings its text and answer callbacks.
 */
namespace Orvane;

public sealed class GachaPopupController : PopupController
{
    public static string PrefabName => "GachaPopup";

    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }
}

public sealed class GachaPopupParameter : ControllerParameter
{
    public string title = "";
    public string message = "";
    public Action? onPushYesBtn;
    public Action? onPushNoBtn;
}
