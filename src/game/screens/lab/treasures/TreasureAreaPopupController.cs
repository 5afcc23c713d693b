namespace Orvane;

/// <summary>Asks whether to go to a treasure's area. Takes a <see cref="TreasureAreaPopupParameter"/>.</summary>
public sealed class TreasureAreaPopupController : PopupController
{
    public static string PrefabName => "TreasureAreaPopup";
}
