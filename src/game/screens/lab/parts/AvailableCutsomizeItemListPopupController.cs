namespace Orvane;

/// <summary>Lists the grades of parts that the factory's chapters drop. The list is written in the template.</summary>
public sealed class AvailableCutsomizeItemListPopupController : PopupController
{
    public static string PrefabName => "AvailableCutsomizeItemListPopup";
}
