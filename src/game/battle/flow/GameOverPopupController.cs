using Orvane.Battles;

namespace Orvane;

/// <summary>Offers the master a paid continue after a defeat.</summary>
public sealed class GameOverPopupController : PopupController
{
    public static string PrefabName => "GameOverPopup";

    public override bool IsIrreversible(GameObject? widget) => true;

    public override void OnBackKey() => GetRootObject<GameOverPopup>()?.OnPressQuit();
}
