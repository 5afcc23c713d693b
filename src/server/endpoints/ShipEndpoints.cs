namespace Orvane.Server;

internal sealed class ShipEndpoints : Endpoints
{
    [Path("/ships/find")]
    public object Find() => new { ships = Player.Ships };

    [Path("/ships/power_up")]
    public void PowerUp(int shipId, int cost, int equipmentType, Amount[] items)
    {
        var ship = Player.OwnedShip(shipId);
        if (equipmentType is < 0 or >= Ship.EquipmentCount || ship.Levels[equipmentType] >= Ship.MaxLevel)
            throw new Refusal(Refusal.NotAllowed);
        if (Records.Find<ShipForm>(shipId)?.Equipments[equipmentType].Levels[ship.Levels[equipmentType]] is { } price)
        {
            var wantsItem = price is { CustomizeItem: > 0, CustomizeItemCount: > 0 };
            if (cost < price.NormalCoin || wantsItem && !items.Contains(new Amount(price.CustomizeItem, price.CustomizeItemCount)))
                throw new Refusal(Refusal.NotAllowed);
        }
        Player.PayNormalCoin(cost);
        foreach (var item in items)
            Player.Take(Player.CustomizeItems, item.Id, item.Cnt);
        ship.Levels[equipmentType]++;
    }

    /// <summary>Adds ships earned by completing worlds.</summary>
    [Path("/ships/add")]
    public void Add(int[] ships)
    {
        foreach (var id in ships)
        {
            Records.Require(ResourceType.Ship, id);
            Player.AddShip(id);
        }
    }
}
