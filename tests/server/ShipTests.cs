namespace Orvane.Tests;

public sealed class ShipTests : IDisposable
{
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    [Fact]
    public void A_ship_is_added_only_when_every_stage_of_its_world_is_cleared_on_some_difficulty()
    {
        _fixture.Clear([.. Enumerable.Range(1, 14)]);
        _fixture.Refuses("/ships/add", new { ships = (int[])[2] });
        _fixture.Clear(1015);
        _fixture.Refuses("/ships/add", new { ships = (int[])[3] });
        _fixture.Get("/ships/add", new { ships = (int[])[2] });
        Assert.Equal([1, 2], _fixture.Player.Ships.Select(ship => ship.ShipId));
    }

    [Fact]
    public void A_battle_result_brings_only_the_ship_of_a_world_that_is_then_complete()
    {
        _fixture.Clear([.. Enumerable.Range(1, 14)]);
        _fixture.Change(player => player.FightingChapter = 15);
        _fixture.Get("/battles/result", BattleTests.Result("""{"reward_items": {"10": [{"ship_id": 6}]}}""", chapter: 15));
        Assert.Equal([1, 2], _fixture.Player.Ships.Select(ship => ship.ShipId));
    }

    [Fact]
    public void A_power_up_costs_exactly_the_price_and_makes_the_ship_current()
    {
        _fixture.Change(player =>
        {
            player.User.NormalCoin = 1000;
            player.AddShip(2);
            player.User.ShipId = 2;
        });
        _fixture.Refuses("/ships/power_up", new { ship_id = 1, cost = 151, equipment_type = 0, items = Array.Empty<object>() });
        _fixture.Get("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = Array.Empty<object>() });
        Assert.Equal((850, 1), (_fixture.Player.User.NormalCoin, _fixture.Player.User.ShipId));
    }

    public void Dispose() => _fixture.Dispose();
}
