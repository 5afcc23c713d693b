using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class UnitMovementTests
{
    [Fact]
    public void A_unit_flees_from_a_nearby_foe_for_one_second_at_a_time()
    {
        using var ground = new PhysicsBattle();
        var enemy = ground.AddEnemy(default);
        enemy.UnitStateManager.SetOriginalStatus(new EnemyStatus { life = 1000, escapeVelocity = 2 });
        Assert.False(enemy.TryEscape());

        ground.AddCat(new(1, 0));
        ground.Run(0.1);
        Assert.True(enemy.TryEscape());
        ground.Run(0.1);
        Assert.Equal(Vector2.Zero, enemy.Velocity);

        Assert.True(enemy.TryEscape());
        ground.Run(0.02);
        Assert.Equal(new Vector2(-2, 0), enemy.Velocity);
        enemy.Velocity = default;
        ground.Run(1);
        Assert.False(enemy.TryEscape());
        Assert.True(enemy.TryEscape());
    }

    [Theory]
    [InlineData("LeftCollider", -1, 0, true)]
    [InlineData("FloorCollider", 0, -1, false)]
    public void A_side_wall_redirects_an_escape_and_the_floor_ends_it(string name, float x, float y, bool escapes)
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(default);
        cat.UnitStateManager.SetOriginalStatus(new PartyStatus { life = 1000, escapeVelocity = 2 });
        ground.AddWall(name, new(x * 0.8f, y * 0.8f), new(1, 1));
        ground.AddEnemy(new(0.5f, 1));
        ground.Run(0.1);
        Assert.True(cat.Body.IsKinematic);
        ground.Run(1.1);
        Assert.False(cat.Body.IsKinematic);

        Assert.Equal(escapes, cat.TryEscape());
        Assert.Equal(escapes, cat.TryEscape());
        ground.Run(0.02);
        Assert.Equal(escapes ? new Vector2(0, -2) : Vector2.Zero, cat.Velocity);
    }

    [Fact]
    public void An_attack_targets_the_first_unit_in_range_or_all_with_area_blast()
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(default);
        Assert.Empty(cat.GetAttackTargets(areaBlast: true));
        var first = ground.AddEnemy(new(1, 0));
        ground.Run(0.1);
        var second = ground.AddEnemy(new(-1, 0));
        ground.AddEnemy(new(5, 0));
        ground.Run(0.1);
        Assert.Equal([first], cat.GetAttackTargets(areaBlast: false));
        Assert.Equal([first, second], cat.GetAttackTargets(areaBlast: true));

        first.Destroy(0, isContinue: false);
        Assert.Equal([second], cat.GetAttackTargets(areaBlast: false));
    }

    [Fact]
    public void A_unit_that_leaves_the_field_is_destroyed()
    {
        using var ground = new PhysicsBattle();
        var area = new GameObject("around").Add<BoxCollider>();
        area.IsTrigger = true;
        area.Object.Add<DeathArea>();
        var enemy = ground.AddEnemy(default);
        ground.Run(0.1);
        Assert.False(enemy.IsAlive());
    }
}
