namespace Orvane;

/// <summary>Asks a new player for a name and for agreement to the terms. It cannot be dismissed.</summary>
public sealed class UserTermsPopupController : PopupController
{
    public static string PrefabName => "UserTermsPopup";

    public override void OnBackKey() { }
}
