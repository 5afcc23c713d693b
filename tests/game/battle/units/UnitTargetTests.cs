using Orvane.Battles;

namespace Orvane.Tests;

public sealed class UnitTargetTests
{
    [Theory]
    [InlineData(TargetType.Me, "me")]
    [InlineData(TargetType.Friends, "me male water")]
    [InlineData(TargetType.Parties, "me male water")]
    [InlineData(TargetType.Foes, "low boss")]
    [InlineData(TargetType.Enemies, "low boss")]
    [InlineData(TargetType.Boss, "boss")]
    [InlineData(TargetType.Males, "male")]
    [InlineData(TargetType.WaterFriends, "water")]
    [InlineData(TargetType.UpperFriends, "male")]
    [InlineData(TargetType.LowerFoes, "low")]
    [InlineData(TargetType.NearestFoe, "boss")]
    [InlineData(TargetType.None, "")]
    public void Each_target_type_selects_the_expected_units(TargetType type, string expected)
    {
        using var ground = new PhysicsBattle();
        var units = new Dictionary<string, Unit>
        {
            ["ship"] = ground.AddCat(new(0, -6), isShip: true),
            ["me"] = ground.AddCat(new(0, 0), record: """{ "gender": "Female" }"""),
            ["male"] = ground.AddCat(new(1, 2), record: """{ "gender": "Male" }"""),
            ["water"] = ground.AddCat(new(2, 0), record: """{ "gender": "None", "elementType": "Water" }"""),
            ["flying"] = ground.AddCat(new(1, 1), UnitStateType.Strike, """{ "gender": "Male", "elementType": "Water" }"""),
            ["low"] = ground.AddEnemy(new(0, -5)),
            ["boss"] = ground.AddEnemy(new(0, 3), """{ "bossRank": "Boss" }"""),
        };
        var found = units["me"].FindCombatTargets(type);
        Assert.Equal(expected, string.Join(' ', found.Select(unit => units.Single(known => known.Value == unit).Key)));
    }

    [Fact]
    public void Friends_and_foes_are_swapped_for_an_enemy()
    {
        using var ground = new PhysicsBattle();
        ground.AddCat(default, isShip: true);
        var cat = ground.AddCat(new(1, 0));
        var enemy = ground.AddEnemy(new(0, 3));
        Assert.Equal([cat], enemy.FindCombatTargets(TargetType.Foes));
        Assert.Equal([enemy], enemy.FindCombatTargets(TargetType.Friends));
        Assert.Same(cat, enemy.FindNearest(RelativeCharacterType.Foes));
    }

    [Fact]
    public void Destroyed_units_are_unregistered_and_a_defeated_enemy_counts_once()
    {
        using var ground = new PhysicsBattle();
        var manager = ground.Manager;
        var heard = new List<int>();
        manager.OnEnemyDead.Add(heard.Add);

        var flying = ground.AddCat(default, UnitStateType.Strike);
        ground.AddCat(default, isShip: true);
        Assert.Equal((3, 1), (manager.PartyJuniorCount, manager.StrikingPartyCount));
        flying.Object.Destroy();
        Assert.Equal((2, 0), (manager.PartyJuniorCount, manager.StrikingPartyCount));

        var boss = ground.AddEnemy(default, """{ "bossRank": "Boss" }""", instanceId: 7);
        Assert.Equal((1, 7), (manager.GetEnemyBossCount(BossRank.Boss), manager.BossAppearanceIds.Single()));
        boss.Destroy(0, isContinue: false);
        manager.RemoveEnemy(boss, isContinue: false);
        Assert.Equal((0, 1), (manager.GetEnemyBossCount(BossRank.Boss), manager.DestroyedBossCount));
        Assert.Equal([7], heard);
        Assert.Null(manager.FindNearestSearchableEnemy(default));
    }

    [Fact]
    public void Clearing_the_field_can_spare_the_ship()
    {
        using var ground = new PhysicsBattle();
        var ship = ground.AddCat(default, isShip: true);
        ground.AddCat(default, UnitStateType.Strike);
        ground.AddEnemy(default);
        ground.AddEnemy(default);
        ground.Manager.DestroyAll(exceptingDefenseLine: true);
        Assert.Equal([ship], ground.Manager.FindAll());
        Assert.Equal(2, ground.Manager.DestroyedEnemyCount.Values.Sum());
    }

    [Fact]
    public void A_box_query_returns_the_enemies_it_overlaps()
    {
        using var ground = new PhysicsBattle();
        ground.AddCat(default);
        var near = ground.AddEnemy(new(2.3f, 0));
        ground.AddEnemy(new(3, 0));
        Assert.Equal([near], UnitManager.OverlapEnemiesWithBox(new(-2, -1), new(2, 1)));
    }
}
