using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class CatMagicTests
{
    [Fact]
    public void A_magician_casts_once_for_each_friend_that_flies_by()
    {
        using var battle = new PhysicsBattle();
        var magician = Land(battle, Asset.LoadAll<PartyForm>().First(family => family.Forms[0]!.Magic is not null));
        var count = magician.Status.magicCount;
        Assert.True(count >= 2, "This test needs a magician with at least two casts.");
        GameData.Instance.Player.GameStatus = GameStatus.PLAY;
        var mission = TestMissions.AddLimited(MissionGroup.DailyMagicUse);
        var casts = 0;
        battle.Manager.OnLaunchedMagic.Add(_ => casts++);

        // This cat passes the magician several times before it lands.
        battle.AddWall("CeilingCollider", new(0, 7.2f), new(12, 1));
        battle.AddWall("FloorCollider", new(0, -4.7f), new(12, 1));
        battle.Launch(new Party(3), new(0, -3), Vector2.UnitY);
        battle.Run(6);
        Assert.Equal((1, count - 1), (casts, magician.RemainingShotCount));

        battle.Launch(new Party(3), new(0, -3), Vector2.UnitY);
        battle.Run(0.5);
        Assert.Equal((2, count - 2, 2), (casts, magician.RemainingShotCount, mission.Value));
    }

    private static PartyUnit Land(PhysicsBattle battle, PartyForm family)
    {
        var cat = battle.Launch(new Party(family.id), new(0, 2), Vector2.Zero);
        battle.Run(0.2);
        Assert.Equal(UnitStateType.Combat, cat.State);
        return cat;
    }
}
