namespace Orvane.Server;

internal sealed class ShipEndpoints : Endpoints
{
    [Path("/ships/find")]
    public object Find() => new { ships = Player.Ships };

    /// <summary>Raises one equipment by a level, at the record's price. The ship becomes the current one.</summary>
    [Path("/ships/power_up")]
    public void PowerUp(int shipId, int cost, int equipmentType, Amount[] items)
    {
        var ship = Player.OwnedShip(shipId);
        Refusal.Unless(equipmentType is >= 0 and < Ship.EquipmentCount && ship.Levels[equipmentType] < Ship.MaxLevel);
        if (Records.Find<ShipForm>(shipId)?.Equipments[equipmentType].Levels[ship.Levels[equipmentType]] is { } price)
        {
            Amount[] parts = price.CustomizeItem > 0 ? [new(price.CustomizeItem, price.CustomizeItemCount)] : [];
            Refusal.Unless(cost == price.NormalCoin && items.SequenceEqual(parts));
        }
        Player.PayNormalCoin(cost);
        foreach (var item in items)
            Player.Take(Player.CustomizeItems, item.Id, item.Cnt);
        ship.Levels[equipmentType]++;
        Player.User.ShipId = shipId;
    }

    /// <summary>Adds ships earned by completing worlds.</summary>
    [Path("/ships/add")]
    public void Add(int[] ships)
    {
        foreach (var id in ships)
        {
            Refusal.Unless(Quests.HasEarnedShip(id));
            Player.AddShip(id);
        }
    }
}
