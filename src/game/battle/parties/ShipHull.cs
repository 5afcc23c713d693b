namespace Orvane.Battles;

/// <summary>The ship's pictures. A fallen ship is deactivated, so its hull moves into the field and stays visible, asleep.</summary>
public sealed class ShipHull : Component
{
    private readonly GameObject _awake = null!;
    private readonly GameObject _asleep = null!;

    public void SetAsleep(bool isAsleep, GameObject ship)
    {
        if (_asleep.ActiveSelf == isAsleep)
            return;
        (_awake.ActiveSelf, _asleep.ActiveSelf) = (!isAsleep, isAsleep);
        Object.SetParent(isAsleep ? IBattle.Instance.Field : ship, keepWorldTransform: true);
    }
}
