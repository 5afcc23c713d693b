/*
 * Compares the parties in a running two-player battle with those in the data from which the battle
 * would be resumed alone.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class ResumeTests
{
    [Fact]
    public void A_room_battle_resumes_alone_with_every_cat_in_its_slot()
    {
        using var match = new RoomMatch(players: 2, select: () => [new Party(13, level: 1)]).StartPlaying();

        var played = match.Host.Do(() => Battle.Instance.GetParties().Select(party => party?.Id).ToArray());
        var resumed = match.Host.Do(() => BattleData.Instance.GetParameter().sharedProperty!.parties![0].Select(party => party?.Id));

        // Each player brings one cat, which takes the first of three slots. The nulls keep the
        // second at 3.
        Assert.Equal([13, null, null, 13, null, null], played);
        Assert.Equal(played, resumed);
    }
}
