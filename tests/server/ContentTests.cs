namespace Orvane.Tests;

/// <summary>The prices of the game's own content, as the server reads them.</summary>
public sealed class ContentTests
{
    [Fact]
    public void A_new_player_can_draw_and_upgrade_at_the_real_prices()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        fixture.Change(player =>
        {
            player.User.PricedCoin = 50;
            player.User.NormalCoin = 53 + 82 + 150;
        });
        Assert.Equal(10, fixture.Get("/gachas/find").GetProperty("gachas").GetArrayLength());
        Assert.Equal(11, fixture.Get("/gachas/execute", new { gacha_id = 21, count = 11 }).GetProperty("party_ids").GetArrayLength());

        fixture.Refuses("/parties/power_up", new { party_id = 1, cost = 53 + 82 - 1, level = 2 });
        fixture.Get("/parties/power_up", new { party_id = 1, cost = 53 + 82, level = 2 });
        fixture.Refuses("/ships/power_up", new { ship_id = 1, cost = 149, equipment_type = 0, items = Array.Empty<object>() });
        fixture.Get("/ships/power_up", new { ship_id = 1, cost = 150, equipment_type = 0, items = Array.Empty<object>() });
    }
}
