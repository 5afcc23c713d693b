/*
 * Starts a game from the prepared player "twenty-units" and checks that client and server hold the
 * same state, such as 20,000 NormalCoin on both sides.
 */
namespace Orvane.Tests;

public sealed class PreparedPlayerTests
{
    [Fact]
    public void A_game_can_start_with_a_prepared_player()
    {
        using var test = TestGame.Start(player: "twenty-units");
        test.Step();
        var data = GameData.Instance;
        Assert.True(GameData.Exists);
        Assert.Equal((20, "ミナト", 20_000), (data.Parties.Count, data.Player.Name, data.Player.NormalCoin));
        Assert.Equal([7, 9, 1, 3, 13], data.Parties.Deck[0].Select(cat => cat!.Id));
        Assert.Equal(20_000, test.Server.Players.Single().User.NormalCoin);
    }
}
