using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>What happens when a launched cat strikes an enemy once and then fights it for seven seconds.</summary>
public static class Duel
{
    public enum Measure
    {
        /// <summary>All damage dealt before landing.</summary>
        Strike,
        SpeedAfterStrike,
        FirstHit,
        HitCount,
        FirstHitTaken,
        HitsTakenCount,
        FirstHeal,

        /// <summary>Between the two at the end.</summary>
        Distance,
    }

    internal static float Play(Arena arena, PartyUnit cat, EnemyUnit enemy, Measure measure)
    {
        var speed = arena.StrikeAndLand(cat);
        var strike = enemy.DamageCount;
        var losses = arena.Watch(7, enemy, cat);
        return measure switch
        {
            Measure.Strike => strike,
            Measure.SpeedAfterStrike => speed,
            Measure.FirstHit => losses[0].FirstOrDefault(),
            Measure.HitCount => losses[0].Count,
            Measure.FirstHitTaken => losses[1].Find(loss => loss > 0),
            Measure.HitsTakenCount => losses[1].Count(loss => loss > 0),
            Measure.FirstHeal => -losses[1].Find(loss => loss < 0),
            _ => (enemy.Body.Position - cat.Body.Position).Length(),
        };
    }

    /// <summary>Allows for the random tenth by which damage varies.</summary>
    internal static void AssertAbout(float expected, float actual) => Assert.Equal(expected, actual, Math.Abs(expected) * 0.11f);
}
