using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class CatFlightTests
{
    // Cats that bounce, pierce and cling.
    private const int Bouncing = 1;
    private const int Piercing = 3;
    private const int Clinging = 5;

    [Theory]
    [InlineData(Bouncing, 1)]
    [InlineData(Piercing, 1)]
    [InlineData(Clinging, 0.4f)]
    public void A_flight_bounces_off_walls_and_covers_the_strike_length(int id, float strength)
    {
        for (var angle = 10; angle < 180; angle += 20)
        {
            using var battle = new PhysicsBattle();
            battle.AddWall("LeftCollider", new(-5, 0), new(1, 30));
            battle.AddWall("RightCollider", new(5, 0), new(1, 30));
            battle.AddWall("CeilingCollider", new(0, 7.2f), new(12, 1));
            battle.AddWall("FloorCollider", new(0, -4.7f), new(12, 1));
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
            var cat = battle.Launch(new Party(id), new(0, -3.6f), new Vector2(cos, sin) * strength);

            var (flown, last) = (0f, cat.Body.Position);
            while (cat.State == UnitStateType.Strike)
            {
                battle.Step();
                Assert.InRange(cat.Body.Position.X, -4.1f, 4.1f);
                Assert.InRange(cat.Body.Position.Y, -4, 6.4f);
                flown += Vector2.Distance(last, cat.Body.Position);
                last = cat.Body.Position;
            }
            Assert.Equal(cat.Status.strikeMoveLength * strength, flown, cat.Status.strikeMoveLength * 0.08f);
            Assert.Equal(Vector2.Zero, cat.Velocity);
        }
    }

    [Fact]
    public void A_piercing_cat_deals_a_third_less_to_each_further_enemy()
    {
        using var battle = new PhysicsBattle();
        var enemies = new[] { 3f, 5, 9 }.Select(height => battle.AddEnemy(new(0.1f, height))).ToArray();
        var cat = battle.Launch(new Party(Piercing), default, Vector2.UnitY);
        battle.Run(1);
        Assert.Equal(new[] { 0.66f, 0.4356f, 0.2875f }.Select(part => MathF.Ceiling(cat.Status.strikeAttack * part)),
            enemies.Select(enemy => (float)Assert.Single(enemy.Hits)));
        Assert.Equal(0, cat.Body.Position.X);
        Assert.True(cat.Velocity.Y > 0);
    }

    /// <summary>The cat flies up and to the right and hits the enemy's bottom or left side.</summary>
    [Theory]
    [InlineData(2, 1, -1)]
    [InlineData(2.6f, -1, 1)]
    public void A_bouncing_cat_is_reflected_by_the_side_it_hits(float x, int wayToTheRight, int wayUp)
    {
        using var battle = new PhysicsBattle();
        var enemy = battle.AddEnemy(new(x, 4));
        var cat = battle.Launch(new Party(Bouncing), default, Vector2.Normalize(new(1, 2)) * 0.5f);
        battle.Run(0.4);
        Assert.Single(enemy.Hits);
        Assert.Equal((wayToTheRight, wayUp), (MathF.Sign(cat.Velocity.X), MathF.Sign(cat.Velocity.Y)));
    }

    [Fact]
    public void A_cat_does_not_land_in_a_no_trespassing_area()
    {
        using var battle = new PhysicsBattle();
        var area = new GameObject("area") { LocalPosition = new(0, 20, 0), Layer = Consts.NoTrespassingLayer };
        var collider = area.Add<BoxCollider>();
        (collider.Size, collider.IsTrigger) = (new(20, 32), true);
        area.Add<NoTrespassing>();
        // Without the area it would stop halfway.
        var cat = battle.Launch(new Party(Bouncing), default, Vector2.UnitY * 0.5f);
        battle.Run(4);
        Assert.Equal(4, cat.Velocity.Y, 0.2f);
        while (cat.State == UnitStateType.Strike)
            battle.Step();
        Assert.True(cat.Body.Position.Y > 36);
    }

    [Fact]
    public void A_knocked_back_cat_slides_briefly_and_stops()
    {
        using var battle = new PhysicsBattle();
        var cat = battle.Launch(new Party(Bouncing), default, Vector2.Zero);
        battle.Run(0.1);
        cat.ExecuteKnockback(1);
        battle.Run(0.4);
        Assert.InRange(cat.Velocity.Y, -Consts.KnockbackVelocity, -1);
        battle.Run(0.2);
        Assert.Equal(Vector2.Zero, cat.Velocity);
        // Without the drag of its flight it would slide 1.44.
        Assert.Equal(-1.07f, cat.Body.Position.Y, 0.07f);
    }

    [Fact]
    public void A_clinging_cat_stops_at_the_first_enemy_and_fights_it()
    {
        using var battle = new PhysicsBattle();
        var enemy = battle.AddEnemy(new(0, 4), """{ "combatDamageRate": 1 }""");
        var second = battle.AddEnemy(new(0, 7));
        var cat = battle.Launch(new Party(Clinging), default, Vector2.UnitY);
        battle.Run(0.3);
        Assert.Equal(UnitStateType.Combat, cat.State);
        Assert.Equal(4, cat.Body.Position.Y, 1.2f);

        battle.Run(cat.Status.combatAttackInterval + 0.2);
        Assert.Equal([Growth(cat.Status.strikeAttack * 0.75f), cat.Status.combatAttack, cat.Status.combatAttack], enemy.Hits);
        Assert.Empty(second.Hits);

        static int Growth(float value) => (int)MathF.Ceiling(value);
    }
}
