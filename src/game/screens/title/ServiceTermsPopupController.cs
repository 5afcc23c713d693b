/*
 * Controls the terms popup, whose close button closes it without notifying the parent.
 */
namespace Orvane;

/// <summary>The terms of service.</summary>
public sealed class ServiceTermsPopupController : PopupController
{
    public static string PrefabName => "ServiceTermsPopup";

    private void OnPressCloseBtn() => Close(notifyParent: false);
}
