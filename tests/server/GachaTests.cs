/*
 * Checks the gacha draws of a test server: prices, limits, published rates and the calendar. Two
 * tests use the small hand-written records below, whose outcomes are certain or easy to compute,
 * and two use the fixture's full content. The usual path is to give the player coins, send draw
 * requests, and compare the answers or the stored player with the expected result. Refused
 * requests matter as much as accepted ones, since the final balances show that they cost nothing.
 */
namespace Orvane.Tests;

public sealed class GachaTests
{
    /// <summary>
    /// Each record pairs with the offer whose id equals its setId or its own id, and shares are
    /// percentages. Gachas 1, 12 and 31 can yield only one cat, so their results are certain. Gacha
    /// 21 is random except for its last cat, where last_share gives cat 26 the full 100 percent.
    /// </summary>
    private static readonly Records TestRecords = new Records()
        .Add("GachaForm", GrowthTests.List(
            """{"id": 1, "gachaType": "Tutorial", "gachaCount": 1, "cost": 1, "limitCount": 1, "name": "", "setId": 1, "orderId": 1}""",
            """{"id": 12, "gachaType": "DuvereCoin", "gachaCount": 10, "cost": 1000, "name": "", "setId": 10, "orderId": 1}""",
            """{"id": 21, "gachaType": "PricedCoin", "gachaCount": 11, "cost": 50, "name": "", "setId": 20, "orderId": 1}""",
            """
            {"id": 31, "gachaType": "HighRareLimited", "gachaCount": 1, "cost": 1, "ticketType": "HighRareLimited", "name": "",
              "setId": 31, "orderId": 1}
            """))
        .Add("GachaOffer", GrowthTests.List(
            """{"id": 1, "shares": [{"stars": 3, "share": 100, "cats": [14]}]}""",
            """{"id": 12, "shares": [{"stars": 1, "share": 100, "cats": [2]}]}""",
            """
            {"id": 21, "shares": [{"stars": 2, "share": 90, "cats": [1, 3], "last_share": 0}, {"stars": 4, "share": 10, "cats": [26],
              "last_share": 100}]}
            """,
            """{"id": 31, "shares": [{"stars": 3, "share": 100, "cats": [13]}]}"""));

    [Fact]
    public void Draws_charge_their_price_and_respect_their_limits()
    {
        using var fixture = new ServerFixture(records: TestRecords, hasTutorial: true);
        // The balances are chosen to run out: 120 coins pay for two draws at 50, 350 coins pay for
        // three single cats at 100, and there is one ticket.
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
        // Only 20 coins are left, fewer than the price of 50.
        fixture.Refuses("/gachas/execute", new { gacha_id = 21, count = 11 });
        // A single cat cannot be had for a proportional share of the price, about 4.5 coins,
        // though the balance would cover that.
        fixture.Refuses("/gachas/execute", new { gacha_id = 21, count = 1 });
        // This gacha does sell part of its ten cats: 1000 / 10 = 100 coins each, so three cost 300
        // and leave 50, too little for one more.
        fixture.Get("/gachas/execute", new { gacha_id = 12, count = 3 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 12, count = 1 });
        fixture.Get("/gachas/execute", new { gacha_id = 31, count = 1 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 31, count = 1 });
        // The tutorial gacha has a limitCount of 1, so the second draw is refused.
        fixture.Get("/gachas/execute", new { gacha_id = 1, count = 1 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 1, count = 1 });

        // 120 - 2 * 50 = 20 and 350 - 3 * 100 = 50. The used ticket's entry is gone from the
        // items, not kept with a count of zero.
        Assert.Equal((20, 50, 0), (fixture.Player.User.PricedCoin, fixture.Player.User.DuvereCoin, fixture.Player.Items.Count));
        // Three draws of cat 2 give two upgrades: the first adds the cat and the repeats raise its
        // grade.
        Assert.Equal(2, fixture.Player.OwnedUnit(2).GradeUpCount);
        // One gacha fewer than before the draws; the tutorial gacha is the only record with a
        // limitCount.
        Assert.Equal(3, fixture.Get("/gachas/find").GetProperty("gachas").GetArrayLength());
    }

    [Fact]
    public void Rates_are_listed_per_cat_and_per_rarity()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        var rates = fixture.Get("/gachas/probability", new { gacha_id = 21 });
        // The 90 percent share is split evenly between cats 1 and 3, while cat 26 has the 10
        // percent share to itself.
        Assert.Equal(
            ["45%", "45%", "10%"],
            rates.GetProperty("gacha_balls").EnumerateArray().Select(ball => ball.GetProperty("probability").GetString()));
        // The group for the last cat comes first and names only four stars, because the two-star
        // share has a last_share of 0.
        Assert.Equal(
            ["さいごの一匹 ★4", "★2", "★4"],
            rates.GetProperty("gacha_groups").EnumerateArray().Select(group => group.GetProperty("group_name").GetString()));
    }

    [Fact]
    public void Ten_thousand_draws_match_the_published_rates()
    {
        // Twenty batches of 500 single draws make the 10,000 on which the expected numbers below
        // are based.
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        fixture.Change(player => player.User.PricedCoin = 50_000);
        (string, object?)[] batch = [.. Enumerable.Repeat<(string, object?)>(("/gachas/execute", new { gacha_id = 3, count = 1 }), 500)];
        // Cats owned from the start may already have a log, so the draws are measured as the
        // difference from this snapshot. Cats first obtained by drawing count from zero.
        var before = fixture.Player.Parties.ToDictionary(unit => unit.PartyId, unit => unit.PartyLog);
        for (var i = 0; i < 20; i++)
            fixture.Send(batch);

        var drawn = fixture.Player.Parties
            .ToDictionary(unit => unit.PartyId, unit => unit.PartyLog - before.GetValueOrDefault(unit.PartyId));
        var rates = fixture.Get("/gachas/probability", new { gacha_id = 3 }).GetProperty("gacha_balls").EnumerateArray().ToDictionary(
            ball => ball.GetProperty("party_id").GetInt32(),
            ball => double.Parse(ball.GetProperty("probability").GetString()![..^1], provider: null) / 100);
        // Pins two published rates to fixed values; otherwise draws and listing could agree with
        // each other and both be wrong.
        Assert.Equal((0.024, 0.008), (Math.Round(rates[38], 4), Math.Round(rates[35], 4)));
        // Draws are random, so four standard deviations are allowed. At a rate of 0.024, 240 draws
        // are expected with a deviation of about 15.3, so roughly 179 to 301 pass.
        Assert.All(rates, rate =>
            Assert.Equal(10_000 * rate.Value, drawn[rate.Key], tolerance: 4 * Math.Sqrt(10_000 * rate.Value * (1 - rate.Value))));
    }

    [Fact]
    public void Offers_follow_the_calendar_and_every_third_ceiling_draw_ends_with_five_stars()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        // The same coins later pay for twelve draws of gacha 42, so its refusal on the first day
        // comes from the calendar and not from the price.
        fixture.Change(player => player.User.PricedCoin = 1000);
        fixture.Refuses("/gachas/execute", new { gacha_id = 1, count = 1 });
        fixture.Refuses("/gachas/execute", new { gacha_id = 42, count = 11 });
        fixture.Refuses("/medal_exchange_gifts/update", new { medal_exchange_gift_id = 102, medal = 0 });

        // Moving the server's clock opens gacha 42, while gacha 52 is still refused.
        fixture.Clock.Now = fixture.Clock.Now.AddDays(3);
        fixture.Refuses("/gachas/execute", new { gacha_id = 52, count = 11 });
        // Keeps only the eleventh cat of each draw, in drawing order, because the check below
        // depends on the position in the sequence.
        var lastCats = Enumerable.Range(0, 12)
            .Select(_ => fixture.Get("/gachas/execute", new { gacha_id = 42, count = 11 }).GetProperty("party_ids")[10].GetInt32())
            .ToArray();
        // Twelve draws form four cycles of three. Only the third draw of a cycle must end with one
        // of these cats; the other two may end with anything.
        Assert.All(lastCats.Chunk(3), cycle => Assert.Contains(cycle[2], (int[])[30, 35, 37, 38, 39]));
    }
}
