/*
 * Signs up a new player, who must receive a secret, and synchronises until the player's Id and a
 * LeaderPartyId of 1 have arrived.
 */
namespace Orvane.Tests;

public sealed class SignUpTests
{
    [Fact]
    public void A_new_player_signs_up_and_gets_what_is_his()
    {
        using var test = TestGame.Empty();
        test.SignUp();
        Assert.True(AccountData.Instance.secret.Length > 0);
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.Id.Length > 0);
        Assert.Equal(1, GameData.Instance.Player.LeaderPartyId);
    }
}
