/*
 * Checks how cats and ships grow and are sold, and how action points recover, on a test server
 * with small records. The tests set up the player directly through Change, send requests that name
 * a cost, and then look at the stored player. The server works out prices itself, so many tests
 * first send a wrong cost or item count, expect a refusal, and then send the right one. The
 * balances at the end also prove that refused requests changed nothing. List builds the record
 * streams, for other test classes too.
 */
using System.Text;

namespace Orvane.Tests;

public sealed class GrowthTests
{
    // Two cats, one of them with two stages, a price list, and a ship whose second level costs 150 coins and one part.
    private static readonly Records TestRecords = new Records()
        .Add("PartyForm", List("""{"id": 1, "_parties": [1, 1001]}""", """{"id": 33, "_parties": [1]}"""))
        .Add("PartySpecForm", List(
            """
            {"id": 1, "rarity": "Normal", "_evolutiveItems": [6], "requiredCountsOfEvolutiveItem": [2],
              "_levelupCosts": 1, "_rarityTypeTable": 1}
            """,
            """{"id": 1001, "rarity": "Normal", "_levelupCosts": 1, "_rarityTypeTable": 1}"""))
        .Add("PartyLevelupCostsForm",
            List("""{"id": 1, "_levels": [1, 2, 3, 4, 5, 6, 7, 8, 9], "_coins": [10, 20, 30, 33, 33, 34, 40, 50, 50]}"""))
        .Add("RarityTypeTableForm", List(
            """{"id": 1, "_rarityTypes": ["Normal"], "_evolveCosts": [500], "_sellNormalCoins": [50], "_sellMedals": [1]}"""))
        .Add("ShipForm", List(
            """{"id": 1, "equipments": [{"levelDetails": [{}, {"normalCoin": 150, "_customizeItem": 11, "customizeItemCount": 1}]}]}"""));

    [Fact]
    public void Levelling_a_cat_charges_coins_and_respects_the_cap()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        // Raising the cat by nine levels, from 1 to 10, costs the sum of the nine listed prices:
        // 10 + 20 + 30 + 33 + 33 + 34 + 40 + 50 + 50 = 300. Naming 299 is therefore refused, and
        // 300 leaves 700 coins.
        fixture.Change(player => player.User.NormalCoin = 1000);
        fixture.Refuses("/parties/power_up", new { party_id = 1, cost = 299, level = 9 });
        fixture.Get("/parties/power_up", new { party_id = 1, cost = 300, level = 9 });
        Assert.Equal((700, 10), (fixture.Player.User.NormalCoin, fixture.Player.OwnedUnit(1).Level));

        fixture.Refuses("/parties/power_up", new { party_id = 1, cost = 10, level = 1 });      // a common cat stops at level 10
        fixture.Refuses("/parties/power_up", new { party_id = 7, cost = 701, level = 1 });     // more coins than the player has
        // A negative cost must not be accepted, since subtracting it would add coins.
        fixture.Refuses("/parties/power_up", new { party_id = 7, cost = -5, level = 1 });
        fixture.Refuses("/parties/power_up", new { party_id = 2, cost = 1, level = 1 });       // a cat that the player does not own
        // Still 700, so none of the four refused requests took anything.
        Assert.Equal(700, fixture.Player.User.NormalCoin);
    }

    [Fact]
    public void A_cat_that_is_sold_and_obtained_again_starts_over_but_stays_evolved_in_the_catalogue()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        // Cat 1 is the leader at first and a leader cannot be sold, so cat 33 takes over before
        // the sale.
        fixture.Change(player => (player.User.LeaderPartyId, player.OwnedUnit(1).EvolvedCount) = (33, 1));
        fixture.Get("/parties/sell", new { party_id = 1, coin = 50, medal = 1 });
        fixture.Get("/parties/debug_add", new { party_id = 1 });
        var unit = fixture.Get("/parties/find").GetProperty("parties").EnumerateArray()
            .Single(unit => unit.GetProperty("party_id").GetInt32() == 1);
        // The cat returns at its first stage, while the highest stage ever reached survives the
        // sale.
        Assert.Equal((0, 1), (unit.GetProperty("evolved_count").GetInt32(), unit.GetProperty("highest_evolved_count").GetInt32()));
    }

    [Fact]
    public void A_cat_evolves_once_for_its_items()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        // Coins and items would suffice for two evolutions, so the last refusal below cannot be
        // due to a shortage.
        fixture.Change(player =>
        {
            player.User.NormalCoin = 1000;
            Player.Add(player.EvolutiveItems, 6, 5);
        });
        // One item is too few, since the record asks for two of item 6. The next request has the
        // items but names 400 instead of the 500 set for the rarity.
        fixture.Refuses("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 1 } } });
        fixture.Refuses("/parties/evolve", new { party_id = 1, cost = 400, items = new[] { new { id = 6, cnt = 2 } } });
        fixture.Get("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 2 } } });
        // After one evolution 500 coins and 3 items remain, enough to pay again, but the cat has
        // only two stages and is already at the second.
        fixture.Refuses("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 2 } } });
        Assert.Equal(
            (1, 500, 3), (fixture.Player.OwnedUnit(1).EvolvedCount, fixture.Player.User.NormalCoin, fixture.Player.EvolutiveItems[0].Cnt));
    }

    [Fact]
    public void A_sold_cat_leaves_its_decks_and_stays_in_the_catalogue()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        fixture.Refuses("/parties/sell", new { party_id = 1, coin = 50, medal = 1 });          // the leader
        // Protection blocks the sale of a cat that is not the leader.
        fixture.Get("/parties/protect", new { party_id = 7, is_protect = true });
        fixture.Refuses("/parties/sell", new { party_id = 7, coin = 50, medal = 1 });
        // Nine coins below the highest balance the test expects, so that the sale runs into the
        // limit.
        fixture.Change(player => player.User.NormalCoin = 9_999_990);
        // Asking for more than the record's price of 50 is refused, whereas the next request asks
        // for less and is accepted.
        fixture.Refuses("/parties/sell", new { party_id = 33, coin = 51, medal = 1 });
        fixture.Get("/parties/sell", new { party_id = 33, coin = 0, medal = 0 });              // pays its own price
        // The sale adds 50 coins and 1 medal although the request named zero. 9,999,990 + 50 would
        // be 10,000,040, so the balance stops at 9,999,999.
        Assert.Equal((9_999_999, 1), (fixture.Player.User.NormalCoin, fixture.Player.User.Medal));
        // The sold cat's place is marked with -1 and the other cats keep their positions.
        Assert.Equal([1, 7, -1, 24, 40], fixture.Player.Decks[0].PartyIds);
        // The cat is still listed, but with has_party false.
        Assert.Contains(fixture.Get("/parties/find").GetProperty("parties").EnumerateArray(), unit =>
            unit.GetProperty("party_id").GetInt32() == 33 && !unit.GetProperty("has_party").GetBoolean());
    }

    [Fact]
    public void A_ship_upgrade_costs_coins_and_parts()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        // Exactly one part and 50 coins more than the price, so a single upgrade uses up the part
        // and leaves 50.
        fixture.Change(player =>
        {
            player.User.NormalCoin = 200;
            Player.Add(player.CustomizeItems, 11, 1);
        });
        var parts = new[] { new { id = 11, cnt = 1 } };
        // Three refusals, each with one thing wrong: the cost, the missing part, and an equipment
        // type beyond the ship's seven, which are numbered from 0 to 6.
        fixture.Refuses("/ships/power_up", new { ship_id = 1, cost = 0, equipment_type = 0, items = parts });
        fixture.Refuses("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = Array.Empty<object>() });
        fixture.Refuses("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 7, items = parts });
        fixture.Get("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = parts });
        // Only the first equipment rises. Its price is the second entry of levelDetails, the one
        // for reaching level 2; the first entry is empty because level 1 is where a ship starts.
        Assert.Equal([2, 1, 1, 1, 1, 1, 1], fixture.Player.Ships[0].Levels);
        // The used-up part disappears from the list instead of staying with a count of zero.
        Assert.Equal((50, 0), (fixture.Player.User.NormalCoin, fixture.Player.CustomizeItems.Count));
    }

    [Fact]
    public void Action_points_recover_with_time_and_items()
    {
        using var fixture = new ServerFixture();
        fixture.Change(player =>
        {
            // Stores 5 points together with the time from which recovery is counted, so the clock
            // must be moved only after this.
            player.User.SetStamina(5, fixture.Clock.Now.ToUnixTimeSeconds());
            player.AddItem(ItemType.ApHealItem, 3, 1);
        });
        fixture.Clock.Now += TimeSpan.FromSeconds(400);
        fixture.Get("/users/item_recovery", new { form_id = 3 });
        // The total joins three sources: the 5 stored points, those recovered in 400 seconds, and
        // those from the item.
        Assert.Equal(37, fixture.Player.User.Stamina);
        // The player had one such item, so using it again is refused.
        fixture.Refuses("/users/item_recovery", new { form_id = 3 });
        fixture.Refuses("/users/full_recovery", new { consume_priced_coin = 5 });
    }

    /// <summary>
    /// Wraps the records, one JSON object per string, in a JSON array and returns it as a new UTF-8
    /// stream positioned at its start. Without arguments the result is an empty array.
    /// </summary>
    internal static Stream List(params string[] records) => new MemoryStream(Encoding.UTF8.GetBytes($"[{string.Join(',', records)}]"));
}
