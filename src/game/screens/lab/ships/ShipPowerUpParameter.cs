namespace Orvane;

/// <summary>The parameter of the lab and its ship popups. Only the power-up popup reads the equipment.</summary>
public sealed class ShipPowerUpParameter : ControllerParameter
{
    public Ship? ship;
    public ShipEquipment? shipEquipment;
}
