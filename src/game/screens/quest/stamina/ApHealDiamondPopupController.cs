namespace Orvane;

/// <summary>Asks whether to restore AP with diamonds.</summary>
public sealed class ApHealDiamondPopupController : PopupController
{
    public static string PrefabName => "ApHealDiamondPopup";
}
