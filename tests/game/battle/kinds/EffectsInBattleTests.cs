/*
 * Puts status effects on a cat, an enemy or the ship in an Arena battle and compares the outcome
 * with known numbers. In the duel tests the effects are attached first, and Duel.Play then lets
 * the cat strike, land and fight for seven seconds before it returns one measure. The private
 * Launch attaches effects to a flying cat as its skill would, while Arena.Apply attaches them as
 * an ability. The remaining tests read the gauge, the balloons or a rebuilt status directly.
 */
using Orvane.Battles;
using static Orvane.Tests.Duel;

namespace Orvane.Tests;

/// <summary>Runs the kinds of status effects that the content does not use.</summary>
public sealed class EffectsInBattleTests
{
    /// <summary>
    /// Arena's enemy has no attack of its own, so the measures of hits taken need the action given
    /// here. The element matters to the rows that override one: a Fire cat hits this Plant for 600
    /// instead of 400.
    /// </summary>
    private const string AttackingPlant = "'elementType': 'Plant', '_normalActionPatterns': [{'container': 1}]";

    /// <summary>Effect 121 multiplies the combat attack. The cat's tribe is 1 and the enemy's 7.</summary>
    [Theory]
    [InlineData(Measure.Strike, 300, 1)]
    [InlineData(Measure.Strike, 600, 1, "'kind': 'StrikeAttackDamage'")]
    [InlineData(Measure.Strike, 400, 1, "'kind': 'StrikeMagicDamage'")]
    [InlineData(Measure.Strike, 600, 1, "'kind': 'EnhanceSwapCombatMagic'", "'kind': 'StrikeMagicDamage'")]
    [InlineData(Measure.Strike, 800, 5, "'kind': 'StrikeMagicDamageLauncher', '_relativeCharacterType': 'Foes', '_launchers': [1]")]
    [InlineData(Measure.SpeedAfterStrike, 17, 1)]
    [InlineData(Measure.SpeedAfterStrike, 40, 1, "'kind': 'DoubleAccel', 'startingEffect': 'effects/cheered'")]
    [InlineData(Measure.SpeedAfterStrike, 0, 1, "'kind': 'AdsorbableStrikeAttack'")]
    [InlineData(Measure.FirstHit, 400, 1)]
    [InlineData(Measure.FirstHit, 600, 3, "'kind': 'EnhanceMagicPower'")]
    [InlineData(Measure.FirstHit, 600, 1, "'kind': 'OverrideElement', '_element': 'Fire'")]
    [InlineData(Measure.FirstHit, 800, 2, "'kind': 'TribalKiller', '_tribalType': 7")]
    [InlineData(Measure.FirstHit, 400, 2, "'kind': 'TribalKiller', '_tribalType': 1")]
    [InlineData(Measure.FirstHit, 300_000, 1, "'kind': 'AceCombat'")]
    [InlineData(Measure.FirstHit, 700, 2, "'kind': 'StartAttacher', '_targetType': 'Me', '_effects': [121]")]
    [InlineData(Measure.FirstHit, 700, 2, "'kind': 'StrikeAttacherByElement', '_relativeCharacterType': 'Foes', '_effects': [0, 0, 121]")]
    [InlineData(Measure.FirstHit, 400, 2, "'kind': 'EnhanceDying'", "'kind': 'RemoveStatusEffect', '_program': 'EnhanceDying'")]
    [InlineData(Measure.HitCount, 4, 1)]
    [InlineData(Measure.HitCount, 2, 2, "'kind': 'EnhanceCombatAttackInterval'")]
    [InlineData(Measure.HitCount, 1, 1, "'kind': 'SuicideBombing'")]
    [InlineData(Measure.HitCount, 2, 4, "'kind': 'Pause', 'startTiming': 'FinishedStrike'")]
    [InlineData(Measure.FirstHitTaken, 150, 1)]
    [InlineData(Measure.FirstHitTaken, 75, 0.5f, "'kind': 'BossRankShield', '_bossRank': 'Junior'")]
    [InlineData(Measure.FirstHitTaken, 75, 0.5f, "'kind': 'SizeShield', '_size': 'SmallSize'")]
    [InlineData(Measure.FirstHitTaken, 75, 0.5f, "'kind': 'TribalShield', '_tribalType': 7")]
    public void An_effect_changes_how_a_cat_fights(Measure measure, float expected, float value, params string[] effects)
    {
        // A plain hit of 400 is 300 combat plus 100 magic. Effect 121 at value 2 doubles the
        // combat part alone, 2 * 300 + 100 = 700, and EnhanceMagicPower at 3 gives 300 + 3 * 100 =
        // 600. A strike is 300; StrikeMagicDamage adds the 100 magic, or 300 once combat and magic
        // are swapped.
        using var arena = new Arena(enemy: AttackingPlant);
        var enemy = arena.AddEnemy();
        // Launch is an argument, so it runs before Play and the effects are in place for the
        // strike. The tolerance of 11 percent is under half a hit for a count of 4 and zero for an
        // expected 0, so counts must match exactly.
        AssertAbout(expected, Play(arena, Launch(value, effects), enemy, measure));
    }

    [Theory]
    [InlineData(Measure.FirstHitTaken, 1000, "'kind': 'AceCombat'")]
    [InlineData(Measure.FirstHitTaken, 150, "'kind': 'Chicken'")]
    [InlineData(Measure.FirstHitTaken, 400, "'kind': 'ReflectDamage'")]
    [InlineData(Measure.FirstHit, 268, "'kind': 'StrikeAttacher', '_effects': [901]")]
    public void An_effect_changes_how_an_enemy_fights(Measure measure, float expected, string effect)
    {
        // Without an effect the cat takes 150 and deals 400. Under AceCombat it loses its whole
        // life of 1000, and under ReflectDamage it takes a hit as large as its own 400.
        using var arena = new Arena(enemy: AttackingPlant);
        // The StrikeAttacher row alone names this record. There the cat's first hit drops from 400
        // to about two thirds of that.
        Arena.Define<StatusEffectForm>(901, "'kind': 'OverrideElement', '_element': 'Water'");
        var enemy = arena.AddEnemy();
        Arena.Apply(enemy, Arena.Define<StatusEffectForm>(Arena.Id, effect));
        AssertAbout(expected, Play(arena, Arena.Launch(), enemy, measure));
    }

    [Fact]
    public void A_timid_cat_does_not_hurt_a_boss()
    {
        using var arena = new Arena(enemy: "'bossRank': 'Boss'");
        var boss = arena.AddEnemy();
        // HitCount starts after the landing, so 0 means no hit in the seven seconds of fighting.
        // It says nothing about the strike before that.
        Assert.Equal(0, Play(arena, Launch(1, "'kind': 'Chicken'"), boss, Measure.HitCount));
    }

    [Fact]
    public void A_cat_with_a_longer_range_reaches_a_distant_enemy()
    {
        using var arena = new Arena();
        // The two stand 3 apart, while the cat's attack range is 1.
        var (cat, enemy) = (arena.AddCat(y: -1), arena.AddEnemy());
        Assert.Empty(arena.Watch(1.5, enemy)[0]);
        Arena.Apply(cat, Arena.Define<StatusEffectForm>(Arena.Id, "'kind': 'EnhanceAttackTriggerRange'"), 3);
        // The cat attacks every 2 seconds, so a window of 1.5 seconds has room for one hit but not
        // for two.
        Assert.Single(arena.Watch(1.5, enemy)[0]);
    }

    [Fact]
    public void A_cat_with_an_escape_speed_keeps_its_distance()
    {
        using var arena = new Arena(cat: "'escapeTriggerRange': 1.5");
        var enemy = arena.AddEnemy();
        // The lower bound lies beyond the trigger range of 1.5, so the cat must end outside the
        // range. The upper bound shows that it does not run on without end.
        Assert.InRange(Play(arena, Launch(2, "'kind': 'Escape'"), enemy, Measure.Distance), 1.7f, 3);
    }

    [Fact]
    public void A_struck_enemy_answers_with_its_counter_action()
    {
        // Action 203 summons two enemies; the lottery never selects it.
        using var arena = new Arena(
            enemy: "'_specialActionPatterns': [{'container': 203, 'lotteryProbability': 0, 'motionName': 'attack'}]");
        Arena.Apply(arena.AddEnemy(), Arena.Define<StatusEffectForm>(Arena.Id, "'kind': 'ExecuteActionPattern', '_actionPattern': 203"));
        arena.Run(2);
        // Still one enemy after two seconds, so the action has not run unprompted. The strike must
        // then bring exactly two more, 1 + 2 = 3.
        Assert.Equal(1, Arena.Battle.UnitManager.EnemyCount);
        arena.StrikeAndLand(Arena.Launch());
        arena.Run(1);
        Assert.Equal(3, Arena.Battle.UnitManager.EnemyCount);
    }

    [Fact]
    public void The_gauge_shows_another_element_only_while_the_effect_lasts()
    {
        using var arena = new Arena(enemy: AttackingPlant);
        var enemy = arena.AddEnemy();
        // Taken before the effect is applied, as the reference for both comparisons below.
        var own = GaugeSprites();
        Arena.Apply(enemy, Arena.Define<StatusEffectForm>(Arena.Id, "'kind': 'OverrideElement', '_element': 'Fire', 'duration': 1"));
        Assert.NotEqual(own, GaugeSprites());
        arena.Run(1.1);
        Assert.Equal(own, GaugeSprites());

        // The spread into an array takes a snapshot. A lazy query kept in "own" would be read
        // again at the assertion and would show the current sprites.
        Sprite?[] GaugeSprites() => [.. enemy.Controller.LifeGauge!.Object.AllInChildren<Picture>().Select(picture => picture.Sprite)];
    }

    [Fact]
    public void Two_effects_with_balloons_show_them_in_turn()
    {
        using var arena = new Arena();
        Arena.DefineTemplate("effects/talk", """<Object><WorldPicture name="balloon" sprite="battle/star"/></Object>""");
        var cat = arena.AddCat();
        // HasAntiMagnet only carries the balloon template here, as no magnet is in play.
        foreach (var id in (int[])[901, 902])
            Arena.Apply(cat, Arena.Define<StatusEffectForm>(id, "'kind': 'HasAntiMagnet', 'startingEffect': 'effects/talk'"));
        arena.Run(1);
        // The first balloon shows after one second and the second after three, so the change of
        // turn falls between these two moments.
        Assert.Equal([true, false], Shown());
        arena.Run(2);
        Assert.Equal([false, true], Shown());

        IEnumerable<bool> Shown() => cat.Object.Find("balloons")!.Children.Select(balloon => balloon.ActiveSelf);
    }

    [Fact]
    public void Abilities_lower_a_cats_cost_and_the_launches_until_its_skill()
    {
        // The records are added in prepare because the deck's cat must find its ability when the
        // battle starts. The values match the effects by position: the cost is 100 * 0.5 = 50, and
        // the turns until the skill are 4 - 3 = 1.
        using var arena = new Arena(cat: "'_abilities': [900], '_skill': 1", prepare: _ =>
        {
            Arena.Define<StatusEffectForm>(901, "'kind': 'EnhanceCost'");
            Arena.Define<StatusEffectForm>(902, "'kind': 'EnhanceSkillChargeTurnCount'");
            Arena.Define<AbilityForm>(Arena.Id, "'_effects': [901, 902], '_values': [0.5, 3]");
        });
        var cat = Arena.Battle.GetCharacter(0)!;
        Assert.Equal((50, 1), (cat.Status.cost, cat.SkillChargeTurnCount));
    }

    [Theory]
    [InlineData("ExpandHeal", "maxThresholdHitForHeal")]
    [InlineData("ExpandLittleHeal", "maxThresholdHitForLittleHeal")]
    [InlineData("ExpandSpeedUp", "maxThresholdHitForSpeedUp")]
    [InlineData("ExpandSlatePiece", "slatePieceRate")]
    [InlineData("ExpandTreasure", "treasureRates")]
    public void A_ship_effect_applies_once_however_often_the_status_is_rebuilt(string kind, string name)
    {
        using var arena = new Arena();
        var ship = DefenseLineUnit.Instance!;
        var before = Read();
        // Zero doubled is still zero, so a field that starts at zero would let the last assertion
        // pass without any effect.
        Assert.True(before > 0);
        Arena.Apply(ship, Arena.Define<StatusEffectForm>(Arena.Id, $"'kind': '{kind}'"), 2);
        // Forces another rebuild of the status. An effect that worked on the already changed
        // number would give 4 * before.
        ship.StateManager.Modify();
        Assert.Equal(2 * before, Read());

        // The field is found by its name in the theory's data, so renaming it in DefenseLineStatus
        // breaks the test only at run time. For the table of rates the first cell stands for the
        // whole.
        float Read() => typeof(DefenseLineStatus).GetField(name)!.GetValue(ship.Status) switch
        {
            float[][] table => table[0][0],
            var number => Convert.ToSingle(number),
        };
    }

    [Fact]
    public void The_ship_grants_an_ability_to_the_cats_of_a_bond()
    {
        using var arena = new Arena();
        Arena.Define<BondBonusForm>(Arena.Id, "'_parties': [900]");
        var gift = Arena.Define<StatusEffectForm>(Arena.Id, "'kind': 'BondBonusAttachParties', '_bondBonus': 900, '_abilities': [56]");
        Arena.Apply(DefenseLineUnit.Instance!, gift);
        // The cat's combat attack is 300, and ability 56 raises it by 15 percent to 345. The ship
        // has the gift before this cat is created.
        Assert.Equal(345, arena.AddCat().Status.combatAttack);
    }

    /// <summary>Launches the arena's cat with these effects, as if they were its skill.</summary>
    private static PartyUnit Launch(float value, params string[] effects)
    {
        var cat = Arena.Launch();
        // The effects get ids from 900 upwards and share one value. They are attached in the order
        // given, which the row with EnhanceDying and RemoveStatusEffect needs: the second must
        // find the first.
        foreach (var form in effects.Select((effect, i) => Arena.Define<StatusEffectForm>(Arena.Id + i, effect)))
            cat.AddStatusEffectsOriginally(cat, [form], [value], StatusEffect.UseType.Skill);
        return cat;
    }
}
