/*
 * Creates a ship's icon from its prefab and reports its creation and its taps through the given
 * UIEvent. Without one, UIEvent.Null stands in, so _event itself can be used without a null check.
 */
namespace Orvane.ShipSelects;

/// <summary>The list icon of an owned ship. The current ship starts selected.</summary>
public sealed class ShipIcon : Component
{
    private readonly Picture _icon = null!;
    private readonly GameObject _selected = null!;

    private UIEvent<ShipIcon> _event = UIEvent<ShipIcon>.Null;

    public Ship Ship { get; private set; } = null!;

    public bool Selected
    {
        get => _selected.ActiveSelf;
        set => _selected.ActiveSelf = value;
    }

    public static ShipIcon Create(Ship ship, GameObject? parent, UIEvent<ShipIcon>? uiEvent = null)
    {
        var icon = GlobalAssets.Instantiate<ShipIcon>("ShipIconPrefab", parent);
        icon.SetShip(ship);
        icon._event = uiEvent ?? UIEvent<ShipIcon>.Null;
        icon._event.onCreate?.Invoke(icon);
        // Runs after onCreate, so it overwrites a selection made in that callback. A caller that
        // wants another ship selected must set it once Create has returned.
        icon.Selected = ship == GameData.Instance.Ships.Current;
        return icon;
    }

    public void SetShip(Ship ship)
    {
        Ship = ship;
        ShipHelper.SetIcon(_icon, ship);
    }

    private void OnPressIcon() => _event.onPress?.Invoke(this);
}
