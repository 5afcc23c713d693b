using Orvane.Battles;

namespace Orvane;

/// <summary>The paused battle. Guests see it too, and wait.</summary>
public sealed class PausePopupController : PopupController
{
    public static string PrefabName => "PausePopup";

    /// <summary>Who paused goes on.</summary>
    public override void OnBackKey()
    {
        if (Netplay.Client.IsMaster)
            GetRootObject<PausePopup>()?.OnPressRestart();
    }
}
