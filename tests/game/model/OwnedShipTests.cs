namespace Orvane.Tests;

public sealed class OwnedShipTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void Each_kind_of_equipment_has_its_own_icon() =>
        Assert.Equal(7, Asset.Load<ShipForm>(1)!.equipments.Select(equipment => equipment.Icon).Distinct().Count());

    [Fact]
    public void Equipment_values_and_upgrade_costs_come_from_the_record()
    {
        var ship = new Ship(1);
        Assert.Equal((4000, 6000, 150), (ship.Life, ship.NextLife, ship.GetNextNormalCoin(ShipEquipmentType.Life)));
        Assert.Equal(("29.5", "4000", "0.55"), (ship.NextEquipmentValue(ShipEquipmentType.MoneySpeed),
            ship.EquipmentValue(ShipEquipmentType.Life), ship.EquipmentValue(ShipEquipmentType.BombRange)));
        Assert.Empty((List<object>)new Ships.PowerUpRequest(ship, ShipEquipmentType.Life).CreateParameters()["items"]);

        var next = new Ship(1) { levels = [2, 2, 2, 2, 2, 2, 2] };
        Assert.Equal(
            (ship.NextLife, ship.NextMoneyCapacity, ship.NextInitialMoney, ship.NextMoneySpeed,
                ship.NextBombAttack, ship.NextBombRange, ship.NextBombSpeed),
            (next.Life, next.MoneyCapacity, next.InitialMoney, next.MoneySpeed, next.BombAttack, next.BombRange, next.BombSpeed));

        ship.SetLevel(ShipEquipmentType.BombSpeed, 9);
        var request = new Ships.PowerUpRequest(ship, ShipEquipmentType.BombSpeed).CreateParameters();
        var item = Assert.IsType<Dictionary<string, object>>(Assert.Single((List<object>)request["items"]));
        Assert.Equal((10500, 77, 2), (request["cost"], item["id"], item["cnt"]));
        Assert.True(ship.IsNextMaxLevel(ShipEquipmentType.BombSpeed));
        ship.Levelup(ShipEquipmentType.BombSpeed);
        ship.Levelup(ShipEquipmentType.BombSpeed);
        Assert.Equal(10, ship.GetLevel(ShipEquipmentType.BombSpeed));
    }

    [Fact]
    public void A_deserialized_ship_is_clamped_to_valid_values()
    {
        var data = new Dictionary<string, object>();
        new Ship(3) { levels = [1, 2, 3, 4, 5, 6, 7] }.Serialize(data);
        var copy = new Ship();
        copy.Deserialize(data);
        Assert.Equal((3, 7), (copy.Id, copy.levels[6]));

        copy.Deserialize(new() { ["Ship.levels"] = new[] { 0, 11 }, ["Ship.shipId"] = 4711 });
        Assert.Equal(Consts.InitialShipId, copy.Id);
        Assert.Equal([1, 10, 1, 1, 1, 1, 1], copy.levels);
    }

    [Fact]
    public void A_new_ship_list_keeps_the_selection_and_without_one_the_first_ship_counts()
    {
        var ships = GameData.Instance.Ships;
        ships.Set([new Ship(5), new Ship(2)]);
        Assert.Equal(5, ships.Current!.Id);
        ships.Switch(ships[1]);
        ships.Set([new Ship(5), new Ship(2)]);
        Assert.Equal(2, ships.Current!.Id);
        ships.Set([]);
        Assert.Null(ships.Current);
    }

    [Fact]
    public void There_is_a_part_for_every_equipment_and_grade()
    {
        foreach (var type in Enum.GetValues<ShipEquipmentType>())
        {
            foreach (var grade in Enum.GetValues<CustomizeItemGrade>())
                Assert.Equal(
                    (type, grade), (CustomizeItemForm.Load(type, grade)!.EquipmentType, CustomizeItemForm.Load(type, grade)!.Grade));
        }
        Assert.Equal(504, CustomizeItemForm.GetKey(ShipEquipmentType.BombRange, CustomizeItemGrade.C));
        Assert.Equal(
            ShipEquipmentCategory.Money, CustomizeItemForm.Load(ShipEquipmentType.InitialMoney, CustomizeItemGrade.G)!.EquipmentCategory);
    }

    public void Dispose() => _game.Dispose();
}
