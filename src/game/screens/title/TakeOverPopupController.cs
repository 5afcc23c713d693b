namespace Orvane;

/// <summary>Moves an account from another device to this one.</summary>
public sealed class TakeOverPopupController : PopupController
{
    public static string PrefabName => "TakeOverPopup";

    private void OnPressCloseBtn() => Close(notifyParent: false);
}
