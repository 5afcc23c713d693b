using Orvane.ShipSelects;

namespace Orvane;

/// <summary>The popup in which the player picks an equipment to power up. Takes a <see cref="ShipPowerUpParameter"/>.</summary>
public sealed class ShipSelectController : PopupController
{
    public static string PrefabName => "ShipSelect";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Ships.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<ShipSelect>()!.SetShipContent();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
