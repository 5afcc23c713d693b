/*
 * Opens the carousel on the current ship; the change button makes the shown ship current, saves,
 * and closes with a notice to the parent.
 */
using Orvane.ShipSelects;

namespace Orvane.ShipChanges;

public sealed class ShipChange : RootObject
{
    private readonly ShipCarousel _ships = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // A missing parameter casts to null, which leaves the forecast null too.
        _ships.SetShipList(
            GameData.Instance.Ships.Current, onPressEquipment: null, (parameter as ShipChangeParameter)?.forecast);
        base.WillAppear(parameter, completion);
    }

    private void OnPressChangeBtn()
    {
        GameData.Instance.Ships.Switch(_ships.ShownShip);
        GameData.Instance.Save();
        ClosePopup(notifyParent: true);
    }
}
