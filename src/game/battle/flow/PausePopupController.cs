using Orvane.Battles;

namespace Orvane;

/// <summary>The pause popup. Guests see it too, but can only leave.</summary>
public sealed class PausePopupController : PopupController
{
    public static string PrefabName => "PausePopup";

    /// <summary>The back key resumes the battle. On a guest it asks whether to leave.</summary>
    public override void OnBackKey()
    {
        if (Netplay.Client.IsMaster)
            GetRootObject<PausePopup>()?.OnPressRestart();
        else
            Battle.Instance.OnPressLeave();
    }
}
