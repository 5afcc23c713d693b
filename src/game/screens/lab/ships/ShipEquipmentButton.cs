namespace Orvane.ShipSelects;

/// <summary>One equipment of a ship with its level and value. As a button it has a badge while the next level is affordable.</summary>
public sealed class ShipEquipmentButton : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _name = null!;
    private readonly Text _value = null!;
    private readonly Text _level = null!;
    private readonly GameObject _badge = null!;
    private readonly GameObject _maxBadge = null!;
    private readonly Button _button = null!;

    private Ship _ship = null!;
    private ShipEquipment _equipment = null!;
    private Action<Ship, ShipEquipment>? _onPress;
    private DefenseLineStatus? _forecast;

    public void SetButton(Ship ship, ShipEquipment equipment, Action<Ship, ShipEquipment>? onPress, DefenseLineStatus? forecast)
    {
        (_ship, _equipment, _onPress, _forecast) = (ship, equipment, onPress, forecast);
        Object.Get<Picture>()!.TakesTouches = onPress is not null;
        _icon.Sprite = equipment.Icon;
        ShipHelper.SetEquipmentLabel(_name, equipment);
    }

    public void Refresh()
    {
        var type = _equipment.type;
        ShipHelper.SetCurrentEquipmentLevel(_level, _ship, type);
        if (_forecast is null)
        {
            ShipHelper.SetCurrentEquipmentText(_value, _ship, type);
        }
        else
        {
            // The bonuses in a battle can make long fractions, for which there is no room.
            var value = MathF.Round(_forecast.GetValue(type), type == ShipEquipmentType.BombRange ? 2 : 1);
            _value.Content = ShipHelper.WithUnit(type, Ship.FormatValue(type, value));
        }
        _button.IsInteractable = !_ship.IsMaxLevel(type) || _onPress is null;
        _badge.ActiveSelf = _onPress is not null && _ship.CanPowerUp(type);
        _maxBadge.ActiveSelf = _ship.IsMaxLevel(type);
    }

    private void OnPressButton() => _onPress?.Invoke(_ship, _equipment);
}
