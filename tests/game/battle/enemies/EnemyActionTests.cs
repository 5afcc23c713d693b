using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class EnemyActionTests
{
    [Fact]
    public void An_enemy_enters_walks_to_the_ship_and_attacks_it()
    {
        using var arena = new Arena();
        var enemy = EnemyUnit.Create(Asset.Load<EnemySpecForm>(1)!, 0, 9, level: 3, -1, 0, EnemyUnit.NoneParentViewId)!;
        Assert.False(enemy.Collider.Collider2D.IsEnabled);
        arena.Run(0.5);
        Assert.InRange(enemy.Body.Position.Y, 5, 5.6f);
        Assert.True(enemy.Collider.Collider2D.IsEnabled);

        var start = enemy.Body.Position.Y;
        arena.Run(2);
        Assert.Equal(start - 2 * enemy.Status.combatVelocity, enemy.Body.Position.Y, 0.02f);
        var ship = DefenseLineUnit.Instance!;
        arena.Run(18);
        Assert.True(ship.Life < ship.TotalLife);
    }

    [Fact]
    public void An_enemy_stops_while_the_battle_is_paused()
    {
        using var arena = new Arena();
        var enemy = arena.Add();
        enemy.StateManager.IncreaseKnockbackDamage(1);
        arena.Run(0.1);
        Arena.Battle.BattleTime.Pause();
        var place = enemy.Body.Position;
        arena.Run(2);
        Assert.InRange(enemy.Body.Position.Y - place.Y, 0, 0.07f);
    }

    /// <summary>The boss uses its special action periodically and has no target in between.</summary>
    [Fact]
    public void A_special_action_waits_for_its_interval()
    {
        using var arena = new Arena();
        var king = arena.Add(101, y: 5);
        var special = king.ValidActionPatterns[0];
        arena.Run(1);
        Assert.Equal(0, special.ExecutedCount);
        arena.Run(8);
        Assert.Equal((1, false), (special.ExecutedCount, special.IsExecuting));
        arena.Run(6);
        Assert.Equal(2, special.ExecutedCount);
    }

    [Fact]
    public void A_barrier_slows_flying_cats_until_its_enemy_is_defeated()
    {
        using var arena = new Arena();
        var enemy = arena.Add(15);
        arena.Run(0.1);
        Assert.True(SpeedInside(arena) < 0.55f * SpeedInside(arena, beaten: enemy));
    }

    private static float SpeedInside(Arena arena, EnemyUnit? beaten = null)
    {
        beaten?.IncreaseLife(-beaten.Life);
        arena.Run(0.1);
        var cat = PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, new(1, 1), Vector2.UnitY, useSkill: false, level: 1)!;
        arena.Test.RunUntil(() => cat.Body.Position.Y > 2.5f);
        var speed = cat.Velocity.Length();
        cat.Destroy(0, isContinue: false);
        return speed;
    }
}
