/*
 * Fills a ship's page in two steps. SetShip binds the ship, draws what stays fixed and creates a
 * button for each equipment, while Refresh updates the current mark and the buttons' changing
 * values. SetShip has to come first, because Refresh reads Ship.
 */
namespace Orvane.ShipSelects;

/// <summary>The page of one ship: its picture, its description and its seven equipments.</summary>
public sealed class ShipContent : Component
{
    private readonly ShipAnimation _shipAnimation = null!;
    private readonly Text _displayName = null!;
    private readonly Text _description = null!;
    private readonly GameObject _currentMark = null!;
    private readonly GameObject _equipments = null!;
    private readonly Template _equipmentButton = null!;

    private List<ShipEquipmentButton> _buttons = [];

    public Ship Ship { get; private set; } = null!;

    public void SetShip(Ship ship, Action<Ship, ShipEquipment>? onPressEquipment, DefenseLineStatus? forecast)
    {
        Ship = ship;
        _shipAnimation.CreateFlipbook(ship.Form!);
        ShipHelper.SetDisplayName(_displayName, ship);
        ShipHelper.SetShipDescription(_description, ship);
        // Reads back the text that the helper has just written, so it must follow that call.
        _description.Content = UIHelper.BreakAtPunctuation(_description.Content);
        SetButtons(onPressEquipment, forecast);
        // SetButton fills only the icon and the label. Levels, values and badges first appear
        // through this call, so the buttons must exist by now.
        Refresh();
    }

    public void Refresh()
    {
        _currentMark.ActiveSelf = Ship.Id == GameData.Instance.Player.ShipId;
        _buttons.ForEach(button => button.Refresh());
    }

    private void SetButtons(Action<Ship, ShipEquipment>? onPress, DefenseLineStatus? forecast) => _buttons = ListHelper.Fill(
        _equipments, _equipmentButton, Ship.Form!.equipments,
        (ShipEquipmentButton button, ShipEquipment equipment) => button.SetButton(Ship, equipment, onPress, forecast),
        name: equipment => $"{equipment.type}");
}
