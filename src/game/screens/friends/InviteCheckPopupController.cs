namespace Orvane;

/// <summary>Offers to open the web page with the player's invitations.</summary>
public sealed class InviteCheckPopupController : PopupController
{
    public static string PrefabName => "InviteCheckPopup";
}
