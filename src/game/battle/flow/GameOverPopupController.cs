using Orvane.Battles;

namespace Orvane;

/// <summary>Asks who led a lost battle whether he pays to go on.</summary>
public sealed class GameOverPopupController : PopupController
{
    public static string PrefabName => "GameOverPopup";

    public override void OnBackKey() => GetRootObject<GameOverPopup>()?.OnPressQuit();
}
