using Orvane.Battles;

namespace Orvane;

/// <summary>The pause popup. Guests see it without buttons.</summary>
public sealed class PausePopupController : PopupController
{
    public static string PrefabName => "PausePopup";

    /// <summary>The back key resumes the battle, on the master only.</summary>
    public override void OnBackKey()
    {
        if (Netplay.Client.IsMaster)
            GetRootObject<PausePopup>()?.OnPressRestart();
    }
}
