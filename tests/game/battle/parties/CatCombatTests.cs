using System.Numerics;

namespace Orvane.Tests;

public sealed class CatCombatTests
{
    private const int Kinako = 1;

    [Fact]
    public void Cats_attacking_the_same_enemy_spread_out()
    {
        using var battle = new PhysicsBattle();
        var enemy = battle.AddEnemy(new(0, 4), """{ "combatDamageRate": 1 }""");
        enemy.StateManager.SetInitialDamageCount(-100_000);
        var cats = new[] { 0f, 0.05f, -0.1f }.Select(x => battle.Launch(new Party(Kinako), new(x, 1), Vector2.Zero)).ToArray();
        battle.Run(8);
        var places = cats.Select(cat => cat.Body.Position).OrderBy(place => place.X).ToArray();
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second.X - pair.First.X > 0.85f));

        // All of them are still in range.
        enemy.Hits.Clear();
        battle.Run(cats[0].Status.combatAttackInterval + 0.1);
        Assert.InRange(enemy.Hits.Count, cats.Length, 2 * cats.Length);
    }
}
