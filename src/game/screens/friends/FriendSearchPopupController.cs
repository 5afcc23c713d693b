namespace Orvane;

/// <summary>The popup that finds another player by code.</summary>
public sealed class FriendSearchPopupController : PopupController
{
    public static string PrefabName => "FriendSearchPopup";
}
