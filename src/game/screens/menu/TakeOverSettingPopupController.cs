namespace Orvane;

/// <summary>Shows the code for moving the account to another device, and sets its password.</summary>
public sealed class TakeOverSettingPopupController : PopupController
{
    public static string PrefabName => "TakeOverSettingPopup";
}
