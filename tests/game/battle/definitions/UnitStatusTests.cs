/*
 * Checks the arithmetic behind unit statuses: how GetDamageBoost multiplies element, size, rank
 * and tribe factors, how a clone keeps its own boosts and bit options, and how GainStatus.Lerp
 * picks stats for a level. The tests work on plain status objects and set up no battle, so each
 * expected value follows from the numbers in its test.
 */
using static Orvane.BoostProperties;

namespace Orvane.Tests;

public sealed class UnitStatusTests
{
    /// <summary>
    /// New statuses carry no boosts here, so the result is the element factor alone: 1.5 when
    /// strong, 0.67 when weak and 1 otherwise.
    /// </summary>
    [Theory]
    [InlineData(ElementType.Fire, ElementType.Plant, 1.5f)]
    [InlineData(ElementType.Fire, ElementType.Water, 0.67f)]
    [InlineData(ElementType.Water, ElementType.Plant, 0.67f)]
    [InlineData(ElementType.Plant, ElementType.Water, 1.5f)]
    [InlineData(ElementType.Dark, ElementType.Light, 1.5f)]
    [InlineData(ElementType.Light, ElementType.Light, 1)]
    [InlineData(ElementType.None, ElementType.Dark, 1)]
    public void An_element_is_strong_against_one_and_weak_against_another(ElementType attacker, ElementType target, float boost) =>
        Assert.Equal(boost, UnitStatus.GetDamageBoost(Strike, new PartyStatus(), new EnemyStatus { elementType = target }, attacker));

    [Fact]
    public void All_matching_offense_and_defense_boosts_are_multiplied()
    {
        var cat = new PartyStatus { elementType = ElementType.Light, sizeType = SizeType.Middle, tribalType = 1 };
        var boss = new EnemyStatus { elementType = ElementType.Fire, sizeType = SizeType.Large, tribalType = 2, bossRank = BossRank.Boss };
        cat.Boosts.Offense.Multiply(Strike, 2);
        cat.Boosts.Offense.Multiply(Strike | Fire, 3);
        cat.Boosts.Offense.Multiply(Strike | LargeSize, 5);
        cat.Boosts.Offense.Multiply(Strike | Boss, 7);
        // This overload takes a tribe number, which is matched against the other side's
        // tribalType, here the boss's 2.
        cat.Boosts.Offense.Multiply(2, 11);
        boss.Boosts.Defense.Multiply(Strike, 1 / 2f);
        // Water is the element of the attack, while the cat itself is Light. Against the Fire boss
        // it also earns the element factor of 1.5.
        boss.Boosts.Defense.Multiply(Strike | Water, 1 / 4f);
        boss.Boosts.Defense.Multiply(Strike | MiddleSize, 1 / 8f);
        // The cat has no rank of its own, yet a Junior boost applies to it. The five matching
        // defense factors multiply to 1 / 32768.
        boss.Boosts.Defense.Multiply(Strike | Junior, 1 / 16f);
        boss.Boosts.Defense.Multiply(1, 1 / 32f);
        // These don't match: wrong attack type, size or tribe.
        cat.Boosts.Offense.Multiply(Combat, 100);
        cat.Boosts.Offense.Multiply(Strike | SmallSize, 100);
        boss.Boosts.Defense.Multiply(2, 100);

        // The attack's element differs from the attacker's.
        Assert.Equal(2 * 3 * 5 * 7 * 11 * 1.5f / 32768, UnitStatus.GetDamageBoost(Strike, cat, boss, ElementType.Water), 6);
        // Without an attacker only the plain Strike defense counts. The Water defense and the
        // element factor are both left out.
        Assert.Equal(1 / 2f, UnitStatus.GetDamageBoost(Strike, null, boss, ElementType.Water));
    }

    [Fact]
    public void A_cloned_status_is_independent_of_the_original()
    {
        var status = new PartyStatus();
        status.Boosts.Offense.Multiply(Combat, 2);
        var copy = status.Clone();
        copy.Boosts.Offense.Multiply(Combat, 3);
        copy.SetBitOptions(UnitStatus.BitOptions.AntiBlow | UnitStatus.BitOptions.Chicken, true);
        copy.SetBitOptions(UnitStatus.BitOptions.Chicken, false);
        Assert.Equal((2, 6), (status.Boosts.Offense.Get(Combat), copy.Boosts.Offense.Get(Combat)));
        Assert.False(status.HasBitOptions(UnitStatus.BitOptions.AntiBlow));
        Assert.True(copy.HasBitOptions(UnitStatus.BitOptions.AntiBlow));
        // HasBitOptions needs all the given bits, so AntiBlow alone is not enough.
        Assert.False(copy.HasBitOptions(UnitStatus.BitOptions.AntiBlow | UnitStatus.BitOptions.Chicken));
    }

    /// <summary>
    /// Level 31 is 30 of the 59 steps from 1 to 60, giving 100 + 100 * 30 / 59, rounded to the
    /// nearest whole number. Level 70 is held at the maximum.
    /// </summary>
    [Theory]
    [InlineData(1, 100)]
    [InlineData(31, 151)] // 150.8
    [InlineData(60, 200)]
    [InlineData(70, 200)]
    public void Stats_are_interpolated_up_to_the_maximum_level(int level, int life)
    {
        var gain = GainStatus.Lerp(new GainStatus { life = 100 }, new GainStatus { life = 200 }, level, maxLevel: 60);
        Assert.Equal(life, gain.life);
    }

    /// <summary>
    /// With one level there are no steps to divide by, so this case must give the minimum and not a
    /// division by zero.
    /// </summary>
    [Fact]
    public void A_unit_with_a_maximum_level_of_one_has_its_minimum_stats() =>
        Assert.Equal(100, GainStatus.Lerp(new GainStatus { life = 100 }, new GainStatus { life = 200 }, level: 1, maxLevel: 1).life);
}
