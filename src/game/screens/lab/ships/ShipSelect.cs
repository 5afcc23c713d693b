/*
 * Shows the ships in a carousel, starting from the parameter's ship, and opens the power-up popup
 * for an equipment that is pressed.
 */
namespace Orvane.ShipSelects;

public sealed class ShipSelect : RootObject
{
    private readonly Text _title = null!;
    private readonly ShipCarousel _ships = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _title.Content = GameText.Instance.sceneShipSelectTitle;
        // A null parameter, or one of another type, falls back to the current ship.
        _ships.SetShipList((parameter as ShipPowerUpParameter)?.ship ?? GameData.Instance.Ships.Current, OnPressEquipment);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// ShipSelectController calls this when a popup on top is about to close, so a power-up made
    /// there becomes visible here.
    /// </summary>
    public void SetShipContent() => _ships.Refresh();

    private static void OnPressEquipment(Ship ship, ShipEquipment equipment) =>
        PopupController.Create<ShipPowerUpController>(new ShipPowerUpParameter { ship = ship, shipEquipment = equipment });
}
