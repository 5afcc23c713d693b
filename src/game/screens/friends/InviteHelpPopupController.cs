namespace Orvane;

/// <summary>Explains how invitations are counted.</summary>
public sealed class InviteHelpPopupController : PopupController
{
    public static string PrefabName => "InviteHelpPopup";
}
