/*
 * Gives the popup its own view type, adding nothing to RootObject.
 */
namespace Orvane.AvailableCustomizeItemListPopup;

public sealed class AvailableCutsomizeItemListPopup : RootObject;
