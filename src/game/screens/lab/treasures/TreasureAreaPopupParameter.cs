/*
 * Carries the treasure whose area TreasureAreaPopup offers to visit.
 */
namespace Orvane;

public sealed class TreasureAreaPopupParameter : ControllerParameter
{
    public TreasureForm? treasureForm;
}
