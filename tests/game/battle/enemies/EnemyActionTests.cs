/*
 * Checks enemy behaviour in a running battle: entering and walking to the ship, stopping on pause,
 * timing a special action and slowing cats with a barrier. Each test places an enemy through
 * ScriptedBattle or EnemyUnit.Create, runs the battle for a set time and compares positions,
 * speeds or counters.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class EnemyActionTests
{
    [Fact]
    public void An_enemy_enters_walks_to_the_ship_and_attacks_it()
    {
        using var battle = new ScriptedBattle();
        // Created directly because ScriptedBattle.Add skips the entry, which is what this test
        // watches. The collider stays off until the entry is over.
        var enemy = EnemyUnit.Create(Asset.Load<EnemySpecForm>(1)!, 0, 9, level: 3, -1, 0, EnemyUnit.NoneParentViewId)!;
        Assert.False(enemy.Collider.Collider2D.IsEnabled);
        battle.Run(0.65);
        Assert.InRange(enemy.Body.Position.Y, 4, 4.5f);
        Assert.True(enemy.Collider.Collider2D.IsEnabled);

        var start = enemy.Body.Position.Y;
        battle.Run(2);
        // Moving toward the ship lowers Y, by the velocity times the 2 seconds.
        Assert.Equal(start - 2 * enemy.Status.combatVelocity, enemy.Body.Position.Y, 0.02f);
        var ship = DefenseLineUnit.Instance!;
        battle.Run(18);
        Assert.True(ship.Life < ship.TotalLife);
    }

    [Fact]
    public void An_enemy_stops_while_the_battle_is_paused()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add();
        // Starts a knockback, so the enemy is in motion when the pause begins. The small range
        // below allows for a slight rest of that movement.
        enemy.StateManager.IncreaseKnockbackDamage(1);
        battle.Run(0.1);
        ScriptedBattle.Battle.BattleTime.Pause(PauseCause.Tutorial);
        var place = enemy.Body.Position;
        battle.Run(2);
        Assert.InRange(enemy.Body.Position.Y - place.Y, 0, 0.07f);
    }

    /// <summary>The boss uses its special action periodically and has no target in between.</summary>
    [Fact]
    public void A_special_action_waits_for_its_interval()
    {
        using var battle = new ScriptedBattle();
        var king = battle.Add(101, y: 5);
        var special = king.ValidActionPatterns[0];
        battle.Run(1);
        Assert.Equal(0, special.ExecutedCount);
        battle.Run(8);
        // By 9 seconds the action has run once and finished, and by 15 seconds it has run twice.
        Assert.Equal((1, false), (special.ExecutedCount, special.IsExecuting));
        battle.Run(6);
        Assert.Equal(2, special.ExecutedCount);
    }

    [Fact]
    public void A_barrier_slows_flying_cats_until_its_enemy_is_defeated()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add(15);
        battle.Run(0.1);
        // The left side is evaluated first, while the barrier still stands. The second call
        // defeats the enemy before it measures, so swapping the operands would break the test.
        Assert.True(SpeedInside(battle) < 0.55f * SpeedInside(battle, beaten: enemy));
    }

    private static float SpeedInside(ScriptedBattle battle, EnemyUnit? beaten = null)
    {
        beaten?.IncreaseLife(-beaten.Life);
        battle.Run(0.1);
        var cat = PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, new(1, 1), Vector2.UnitY, useSkill: false, level: 1)!;
        // Both cats are measured at the same height on the same path, so the barrier is the only
        // intended difference.
        battle.Test.RunUntil(() => cat.Body.Position.Y > 2.5f);
        var speed = cat.Velocity.Length();
        // Removes the cat so that it cannot influence the next measurement.
        cat.Destroy(0, isContinue: false);
        return speed;
    }
}
