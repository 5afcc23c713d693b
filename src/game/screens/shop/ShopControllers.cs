/*
 * Names the prefab of each shop screen and popup, and defines the parameter by which
 * AgeVerificationPopup learns whether to leave the multiplayer room once the shop has been
 * created.
 */
namespace Orvane;

public sealed class ShopController : MenuController
{
    public static string PrefabName => "Shop";
}

public sealed class AgeVerificationPopupController : PopupController
{
    public static string PrefabName => "AgeVerificationPopup";
}

public sealed class AgeVerificationParameter : ControllerParameter
{
    /// <summary>Whether the player leaves the multiplayer room when the shop opens.</summary>
    public bool LeavesRoom { get; init; }
}

public sealed class PaymentTermsPopupController : PopupController
{
    public static string PrefabName => "PaymentTermsPopup";
}

public sealed class RemainingCoinPopupController : PopupController
{
    public static string PrefabName => "RemainingCoinPopup";
}
