namespace Orvane.RoomStandBys;

/// <summary>The ship that the members of a room defend.</summary>
public sealed class TimeMachinePanel : Component
{
    private readonly Text _machineName = null!;
    private readonly Picture _machineIcon = null!;
    private readonly Text _machineLife = null!;
    private readonly Text _machineLifeLevel = null!;
    private readonly Text _initFood = null!;
    private readonly Text _initFoodLevel = null!;

    /// <param name="status">What the ship will have in the battle.</param>
    public void SetShip(Ship ship, DefenseLineStatus status)
    {
        ShipHelper.SetDisplayName(_machineName, ship);
        ShipHelper.SetIcon(_machineIcon, ship);
        UIHelper.SetNumber(_machineLife, status.life);
        UIHelper.SetNumber(_initFood, status.initialMoney);
        ShipHelper.SetBracketedLevel(_machineLifeLevel, ship, ShipEquipmentType.Life);
        ShipHelper.SetBracketedLevel(_initFoodLevel, ship, ShipEquipmentType.InitialMoney);
    }
}
