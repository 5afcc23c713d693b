/*
 * Creates a tile from its prefab and binds it to a ship and one of its equipments. Set stores both
 * and draws everything, while Refresh rereads only the level, which is enough after a level-up of
 * the same equipment.
 */
namespace Orvane.ShipPowerUps;

/// <summary>A tile with one equipment of a ship and its level.</summary>
public sealed class ShipEquipmentIcon : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _level = null!;
    private readonly GameObject _selected = null!;

    private Ship _ship = null!;

    public ShipEquipment ShipEquipment { get; private set; } = null!;

    /// <summary>
    /// The marker object's active state is the only record of the selection, so there is no
    /// separate flag to keep in step.
    /// </summary>
    public bool Selected
    {
        get => _selected.ActiveSelf;
        set => _selected.ActiveSelf = value;
    }

    public static ShipEquipmentIcon Create(Ship ship, ShipEquipment equipment, GameObject parent)
    {
        var icon = GlobalAssets.Instantiate<ShipEquipmentIcon>("ShipEquipmentIconPrefab", parent);
        icon.Set(ship, equipment);
        return icon;
    }

    public void Set(Ship ship, ShipEquipment equipment)
    {
        (_ship, ShipEquipment) = (ship, equipment);
        _icon.Sprite = equipment.Icon;
        Refresh();
    }

    public void Refresh() => ShipHelper.SetCurrentEquipmentLevel(_level, _ship, ShipEquipment.type);
}
