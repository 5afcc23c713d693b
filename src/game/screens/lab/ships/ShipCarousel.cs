namespace Orvane.ShipSelects;

/// <summary>The component of lab/ship_carousel: one page for each of the player's ships.</summary>
public sealed class ShipCarousel : Component
{
    private readonly GameObject _shipPage = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Template _shipContent = null!;

    private List<ShipContent> _contents = [];

    public Ship ShownShip => _contents[_scrollPage.Page].Ship;

    /// <param name="selectedShip">The ship to show first. For a ship that the player does not own, that is the first page.</param>
    /// <param name="onPressEquipment">Null makes the equipments plain values instead of buttons.</param>
    /// <param name="forecast">What a ship will have in the battle. Null shows what its equipment gives.</param>
    public void SetShipList(
        Ship? selectedShip, Action<Ship, ShipEquipment>? onPressEquipment, Func<Ship, DefenseLineStatus>? forecast = null)
    {
        _contents = ListHelper.Fill(
            _shipPage, _shipContent, GameData.Instance.Ships.SortedById(),
            (ShipContent content, Ship ship) => content.SetShip(ship, onPressEquipment, forecast?.Invoke(ship)),
            name: ship => $"Ship{ship.Id}");
        _scrollPage.Resize();
        _scrollPage.MovePage(_contents.FindIndex(content => content.Ship.Id == selectedShip?.Id), immediately: true);
    }

    public void Refresh() => _contents.ForEach(content => content.Refresh());
}
