namespace Orvane.Tests;

public sealed class GachaTests
{
    private static readonly Records TestRecords = new Records()
        .Add("GachaForm", GrowthTests.List(
            """{"id": 1, "gachaType": "Tutorial", "gachaCount": 1, "cost": 1, "limitCount": 1, "name": "", "setId": 1, "orderId": 1}""",
            """{"id": 12, "gachaType": "DuvereCoin", "gachaCount": 10, "cost": 1000, "name": "", "setId": 10, "orderId": 1}""",
            """{"id": 21, "gachaType": "PricedCoin", "gachaCount": 11, "cost": 50, "name": "", "setId": 20, "orderId": 1}""",
            """{"id": 31, "gachaType": "HighRareLimited", "gachaCount": 1, "cost": 1, "ticketType": "HighRareLimited", "name": "", "setId": 31, "orderId": 1}"""))
        .Add("GachaOffer", GrowthTests.List(
            """{"id": 1, "shares": [{"stars": 3, "share": 100, "cats": [14]}]}""",
            """{"id": 12, "shares": [{"stars": 1, "share": 100, "cats": [2]}]}""",
            """{"id": 21, "shares": [{"stars": 2, "share": 90, "cats": [1, 3], "last_share": 0}, {"stars": 4, "share": 10, "cats": [26], "last_share": 100}]}""",
            """{"id": 31, "shares": [{"stars": 3, "share": 100, "cats": [13]}]}"""));

    [Fact]
    public void Draws_charge_their_price_and_respect_their_limits()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        fixture.Change(player =>
        {
            player.User.PricedCoin = 120;
            player.User.DuvereCoin = 350;
            player.AddItem(ItemType.GachaTicket, 1, 1);
        });
        Assert.Equal(4, fixture.Get("/gachas/find").GetProperty("gachas").GetArrayLength());

        for (var i = 0; i < 2; i++)
        {
            var cats = fixture.Get("/gachas/execute", new { gacha_id = 21, count = 11 }).GetProperty("party_ids");
            Assert.Equal((11, 26), (cats.GetArrayLength(), cats[10].GetInt32()));          // the last cat uses its own rates
        }
        fixture.Refuses("/gachas/execute", new { gacha_id = 21, count = 11 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 21, count = 1 });
        fixture.Get("/gachas/execute", new { gacha_id = 12, count = 3 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 12, count = 1 });
        fixture.Get("/gachas/execute", new { gacha_id = 31, count = 1 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 31, count = 1 });
        fixture.Get("/gachas/execute", new { gacha_id = 1, count = 1 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 1, count = 1 });

        Assert.Equal((20, 50, 0), (fixture.Player.User.PricedCoin, fixture.Player.User.DuvereCoin, fixture.Player.Items.Count));
        Assert.Equal(2, fixture.Player.OwnedUnit(2).GradeUpCount);
        Assert.Equal(3, fixture.Get("/gachas/find").GetProperty("gachas").GetArrayLength());
    }

    [Fact]
    public void Rates_are_listed_per_cat_and_per_rarity()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        var rates = fixture.Get("/gachas/probability", new { gacha_id = 21 });
        Assert.Equal(
            ["45%", "45%", "10%"],
            rates.GetProperty("gacha_balls").EnumerateArray().Select(ball => ball.GetProperty("probability").GetString()));
        Assert.Equal("★2", rates.GetProperty("gacha_groups")[0].GetProperty("group_name").GetString());
    }
}
