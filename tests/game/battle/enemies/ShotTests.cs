/*
 * Checks whom shots hit, how often, and when they disappear. A launcher record, either loaded by
 * id or written as JSON in the test, shoots from a unit of a ScriptedBattle. The tests then run
 * the battle and read damage counts and the shared Shot.Shots list of live shots. Land supplies
 * cats that stay in place, so that hits do not depend on their movement.
 */
using System.Numerics;
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane.Tests;

public sealed class ShotTests
{
    [Fact]
    public void A_falling_star_hits_a_cat_once_and_is_destroyed()
    {
        using var battle = new ScriptedBattle();
        // The cat stands 2.5 to the side of the enemy, so the star has to move toward it to hit.
        var cat = Land(battle, 2.5f, 0);
        var enemy = battle.Add(y: 4);
        Asset.Load<ShotLauncherForm>(51)!.Shoot(enemy, null, "star", enemy.Object.Position, 100, BoostProperties.Combat);
        battle.Run(0.1);
        Assert.Single(Shot.Shots);
        battle.Run(3);
        // Exactly the attack value of 100, as a second hit would add to it.
        Assert.Equal(100, cat.StateManager.DamageCount);
        Assert.Empty(Shot.Shots);
    }

    [Fact]
    public void Without_a_cat_the_star_falls_on_the_ship()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add(y: 4);
        Asset.Load<ShotLauncherForm>(51)!.Shoot(enemy, null, "star", enemy.Object.Position, 100, BoostProperties.Combat);
        // Runs longer than in the test with a cat, because the star has to reach the ship.
        battle.Run(6.5);
        Assert.Equal(100, DefenseLineUnit.Instance!.StateManager.DamageCount);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(13)]
    [InlineData(14)]
    public void A_magic_circle_hits_an_enemy_once(int launcher)
    {
        using var battle = new ScriptedBattle();
        var cat = Land(battle, 0, 2.4f);
        var enemy = battle.Add(y: 3);
        var circle = Asset.Load<ShotLauncherForm>(launcher)!;
        circle.Shoot(cat, null, "circle", cat.Object.Position, 100, BoostProperties.Magic);
        battle.Run(1);
        // The range allows for varying damage but excludes both a miss and two hits, which would
        // come to about 200.
        Assert.InRange(enemy.DamageCount, 50, 180);
    }

    /// <summary>The circle covers units of both sides, including the shooter.</summary>
    [Theory]
    [InlineData("Attack", "Foes", 3, 0)]
    [InlineData("Heal", "Friends", 0, -3)]
    public void A_unit_that_stays_in_a_shot_is_hit_at_each_interval(string squad, string target, int catHits, int friendHits)
    {
        using var battle = new ScriptedBattle();
        var cat = Land(battle, 0, 1.5f);
        var (enemy, friend) = (battle.Add(y: 3), battle.Add(x: 1, y: 3));
        battle.Run(0.1);
        // Healing needs damage to undo. Starting at 200 leaves enough for three heals of about 20.
        foreach (var unit in (Unit[])[cat, enemy, friend])
            unit.UnitStateManager.SetInitialDamageCount(200);
        // Keeps both enemies from walking out of the circle.
        foreach (var resting in (EnemyUnit[])[enemy, friend])
            resting.Freeze(10);
        // A duration of 1.4 with an interval of 0.5 allows hits at about 0, 0.5 and 1 second,
        // which makes three.
        var launcher = FakeBattle.Record<ShotLauncherForm>($$"""
            {
              "id": 900, "kind": "DirectionLauncher", "shotPrefab": "shots/Star.prefab", "_shotCount": 1, "colliderRadius": 4,
              "colliderTrigger": true, "hitInterval": 0.5, "duration": 1.4, "hitSquadType": "{{squad}}",
              "isValidRelativeCharacterType": true, "relativeCharacterType": "{{target}}"
            }
            """);
        launcher.Shoot(enemy, null, "circle", enemy.Object.Position, 20, BoostProperties.Combat);
        var hits = (Cat: 0, Friend: 0);
        var (catDamage, friendDamage) = (cat.StateManager.DamageCount, friend.DamageCount);
        for (var i = 0; i < 120; i++)
        {
            battle.Test.Step();
            // Compares the damage after every step, so each hit adds 1 or -1 whatever its size.
            hits.Cat += Math.Sign(cat.StateManager.DamageCount - catDamage);
            hits.Friend += Math.Sign(friend.DamageCount - friendDamage);
            (catDamage, friendDamage) = (cat.StateManager.DamageCount, friend.DamageCount);
        }
        Assert.Equal((catHits, friendHits), hits);
        // The shooter stands in its own circle and must be neither hurt nor healed, even when the
        // target is Friends.
        Assert.Equal(200, enemy.DamageCount);
    }

    [Fact]
    public void A_shot_is_destroyed_when_it_leaves_the_screen()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add();
        // At a velocity of 12 the shots have covered 3.6 units after 0.3 seconds and are still
        // visible. After 2.3 seconds they would be 27.6 away, well off the screen.
        var launcher = FakeBattle.Record<ShotLauncherForm>("""
            {"id": 900, "kind": "DirectionLauncher", "shotPrefab": "shots/Star.prefab", "_shotCount": 4, "_velocity": 12,
              "destroyWhenGoOffScreen": true}
            """);
        launcher.Shoot(enemy, null, "star", enemy.Object.Position, 1, BoostProperties.Combat);
        battle.Run(0.3);
        Assert.Equal(4, Shot.Shots.Count);
        battle.Run(2);
        Assert.Empty(Shot.Shots);
    }

    /// <summary>Creates a landed cat that does not move.</summary>
    private static PartyUnit Land(ScriptedBattle battle, float x, float y)
    {
        // A launch direction of zero makes the cat land where it is created.
        var cat = PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, new Vector2(x, y), Vector2.Zero, useSkill: false, level: 10)!;
        battle.Run(2);
        // Stops the test early if the cat has not landed, as later checks would then mean little.
        Assert.Equal(UnitStateType.Combat, cat.State);
        // The wait outlasts the tests that use this cat, so it neither walks nor attacks.
        cat.Wait(20);
        return cat;
    }
}
