namespace Orvane.ShipSelects;

/// <summary>Shows the icon of a ship that is assigned before the object's first frame.</summary>
public sealed class ShipSelectContent : Component
{
    public ShipForm? ship;
    public Picture? icon;

    protected override void OnFirstFrame() => icon?.Sprite = ship?.icon.Asset;
}
