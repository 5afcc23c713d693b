using System.Text;

namespace Orvane.Tests;

public sealed class GrowthTests
{
    // One cat of two stages, a price list, and a ship whose second level costs 150 coins and one part.
    private static readonly Records Known = new Records()
        .Add("PartyForm", List("""{"id": 1, "_parties": [1, 1001]}"""))
        .Add("PartySpecForm", List(
            """{"id": 1, "rarity": "Normal", "_evolutiveItems": [6], "requiredCountsOfEvolutiveItem": [2], "_levelupCosts": 1, "_rarityTypeTable": 1}""",
            """{"id": 1001, "rarity": "Normal", "_levelupCosts": 1, "_rarityTypeTable": 1}"""))
        .Add("PartyLevelupCostsForm", List("""{"id": 1, "_levels": [1, 2, 3, 4, 5, 6, 7, 8, 9], "_coins": [10, 20, 30, 33, 33, 34, 40, 50, 50]}"""))
        .Add("RarityTypeTableForm", List(
            """{"id": 1, "_rarityTypes": ["Normal"], "_evolveCosts": [500], "_sellNormalCoins": [50], "_sellMedals": [1]}"""))
        .Add("ShipForm", List("""{"id": 1, "equipments": [{"levelDetails": [{}, {"normalCoin": 150, "_customizeItem": 11, "customizeItemCount": 1}]}]}"""));

    [Fact]
    public void Levelling_a_cat_charges_coins_and_respects_the_cap()
    {
        using var sky = new Sky(records: Known);
        sky.Change(player => player.User.NormalCoin = 1000);
        sky.Refuses("/parties/power_up", new { party_id = 1, cost = 299, level = 9 });
        sky.Get("/parties/power_up", new { party_id = 1, cost = 300, level = 9 });
        Assert.Equal((700, 10), (sky.Player.User.NormalCoin, sky.Player.OwnedUnit(1).Level));

        sky.Refuses("/parties/power_up", new { party_id = 1, cost = 10, level = 1 });      // a common cat stops at level 10
        sky.Refuses("/parties/power_up", new { party_id = 7, cost = 701, level = 1 });     // more coins than the player has
        sky.Refuses("/parties/power_up", new { party_id = 7, cost = -5, level = 1 });
        sky.Refuses("/parties/power_up", new { party_id = 2, cost = 1, level = 1 });       // a cat that the player does not own
        Assert.Equal(700, sky.Player.User.NormalCoin);
    }

    [Fact]
    public void A_cat_evolves_once_for_its_items()
    {
        using var sky = new Sky(records: Known);
        sky.Change(player =>
        {
            player.User.NormalCoin = 1000;
            Player.Add(player.EvolutiveItems, 6, 5);
        });
        sky.Refuses("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 1 } } });
        sky.Refuses("/parties/evolve", new { party_id = 1, cost = 400, items = new[] { new { id = 6, cnt = 2 } } });
        sky.Get("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 2 } } });
        sky.Refuses("/parties/evolve", new { party_id = 1, cost = 500, items = new[] { new { id = 6, cnt = 2 } } });
        Assert.Equal((1, 500, 3), (sky.Player.OwnedUnit(1).EvolvedCount, sky.Player.User.NormalCoin, sky.Player.EvolutiveItems[0].Cnt));
    }

    [Fact]
    public void A_sold_cat_leaves_its_decks_and_stays_in_the_catalogue()
    {
        using var sky = new Sky(records: Known);
        sky.Refuses("/parties/sell", new { party_id = 1, coin = 50, medal = 1 });          // the leader
        sky.Get("/parties/protect", new { party_id = 7, is_protect = true });
        sky.Refuses("/parties/sell", new { party_id = 7, coin = 50, medal = 1 });
        sky.Change(player => player.User.NormalCoin = 9_999_990);
        sky.Get("/parties/sell", new { party_id = 33, coin = 50, medal = 1 });
        Assert.Equal((9_999_999, 1), (sky.Player.User.NormalCoin, sky.Player.User.Medal));
        Assert.Equal([1, 7, -1, 24, 40], sky.Player.Decks[0].PartyIds);
        Assert.Contains(sky.Get("/parties/find").GetProperty("parties").EnumerateArray(), unit =>
            unit.GetProperty("party_id").GetInt32() == 33 && !unit.GetProperty("has_party").GetBoolean());
    }

    [Fact]
    public void A_ship_upgrade_costs_coins_and_parts()
    {
        using var sky = new Sky(records: Known);
        sky.Change(player =>
        {
            player.User.NormalCoin = 200;
            Player.Add(player.CustomizeItems, 11, 1);
        });
        var parts = new[] { new { id = 11, cnt = 1 } };
        sky.Refuses("/ships/power_up", new { ship_id = 1, cost = 0, equipment_type = 0, items = parts });
        sky.Refuses("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = Array.Empty<object>() });
        sky.Refuses("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 7, items = parts });
        sky.Get("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = parts });
        Assert.Equal([2, 1, 1, 1, 1, 1, 1], sky.Player.Ships[0].Levels);
        Assert.Equal((50, 0), (sky.Player.User.NormalCoin, sky.Player.CustomizeItems.Count));
    }

    [Fact]
    public void Action_points_recover_with_time_and_items()
    {
        using var sky = new Sky();
        sky.Change(player =>
        {
            player.User.SetStamina(5, sky.Clock.Now.ToUnixTimeSeconds());
            player.AddItem(ItemType.ApHealItem, 3, 1);
        });
        sky.Clock.Now += TimeSpan.FromSeconds(400);
        sky.Get("/users/item_recovery", new { form_id = 3 });
        Assert.Equal(37, sky.Player.User.Stamina);
        sky.Refuses("/users/item_recovery", new { form_id = 3 });
        sky.Refuses("/users/full_recovery", new { consume_priced_coin = 5 });
    }

    internal static Stream List(params string[] records) => new MemoryStream(Encoding.UTF8.GetBytes($"[{string.Join(',', records)}]"));
}
