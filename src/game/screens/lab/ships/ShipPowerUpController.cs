/*
 * Fills in the ship and equipment that the caller left out, then queues the effect prefab along
 * with whatever the base popup requests.
 */
namespace Orvane;

/// <summary>The popup that raises one equipment of a ship. Takes a <see cref="ShipPowerUpParameter"/>.</summary>
public sealed class ShipPowerUpController : PopupController
{
    internal const string EffectAssetName = "eff_lvUp.prefab";

    public static string PrefabName => "ShipPowerUp";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // The assignment writes a new parameter back through the ref, so the base call and the
        // caller both see the filled object.
        var given = (ShipPowerUpParameter)(parameter ??= new ShipPowerUpParameter());
        given.ship ??= GameData.Instance.Ships.Current!;
        // Has to come after the ship's default, because the Life equipment is taken from that
        // ship.
        given.shipEquipment ??= given.ship.Form!.GetEquipment(ShipEquipmentType.Life);
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Asset.AddToRequest(EffectAssetName, Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }
}
