/*
 * Tests what enemy action patterns do when executed, when they may be selected and how their
 * conditions judge the battle. Most tests create a fake battle with one enemy and one cat, build a
 * pattern from a small JSON record through CreatePattern or Form, execute it and then read the
 * cat's life or the call logs. The fake units apply no damage from shots or reflection, so those
 * are checked through the logs. Delays and cool-downs are checked just before and just after they
 * end.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class ActionPatternTests
{
    /// <summary>
    /// The value selects the damage rule. At 0 the enemy's attack and magic power add up to 100 +
    /// 10 = 110, a fraction such as 0.5 takes that share of the cat's 1000 life, and 30 is used as
    /// plain damage.
    /// </summary>
    [Theory]
    [InlineData(0, 110)]
    [InlineData(0.5f, 500)]
    [InlineData(30, 30)]
    public void Attack_damage_comes_from_the_enemy_stats_or_the_pattern_value(float value, float strength)
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        Assert.True(CreatePattern(enemy, "NormalAttack", "\"_property\": \"Combat\"", value).Execute(isWaitingMotion: true));
        // Damage varies by up to 10 % either way, and the extra 1 leaves room for rounding.
        Assert.InRange(1000 - cat.Life, strength * 0.9f, strength * 1.1f + 1);
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(80, 500)]
    public void A_pattern_reaches_its_full_strength_at_level_80(int level, float value)
    {
        using var test = TestGame.Empty();
        var enemy = new Enemy(1, level);
        var form = Asset.LoadAll<ActionPatternForm>().First();
        // The value runs from minValue at level 1 to maxValue at level 80, and only these two ends
        // are checked.
        Assert.Equal(value, new ActionPattern(0, "", form, enemy, null, minValue: 100, maxValue: 500).Value);
    }

    [Fact]
    public void An_attack_value_of_one_kills_the_target()
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        CreatePattern(enemy, "NormalAttack", value: 1).Execute(isWaitingMotion: true);
        // The result must be exactly zero: a random factor of 0.9 applied to the full life would
        // leave the cat with 100.
        Assert.Equal(0, cat.Life);
    }

    [Fact]
    public void An_attack_knocks_back_units_but_not_the_ship_and_triggers_reflection_and_absorption()
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        // The cat stands straight below the enemy, so the logged blow has no sideways part.
        cat.Object.LocalPosition = new(0, -2, 0);
        cat.Status.reflectionRate = 1;
        var ship = field.Add(CharacterType.Party);
        ship.IsDefenseLine = true;
        enemy.Targets = [cat, ship];
        // Lowers the enemy to 500 life so that what it absorbs becomes visible.
        enemy.IncreaseLife(-500);
        enemy.Status.absorbRate = 0.5f;
        var attack = CreatePattern(enemy, "NormalAttack", "\"_knockbackPower\": 0.5, \"_blowPower\": 2", value: 100);
        attack.Execute(isWaitingMotion: true);
        Assert.Equal(["knockback 0.5", "blow 0 2", $"label {1000 - cat.Life}"], cat.Calls);
        Assert.Equal([$"label {1000 - ship.Life}"], ship.Calls);
        Assert.Equal($"reflection {1000 - cat.Life}", enemy.Calls[0]);
        // Half the damage dealt to both targets is absorbed. Each takes about 90 to 111, so the
        // enemy gains about 90 to 111 in total on top of its 500. The reflected damage is only
        // logged and does not reduce this.
        Assert.InRange(enemy.Life, 590, 611);

        cat.Status.SetBitOptions(UnitStatus.BitOptions.AntiBlow | UnitStatus.BitOptions.AntiKnockback, true);
        cat.Calls.Clear();
        attack.Execute(isWaitingMotion: true);
        // With both protections set, the damage label is the only call left.
        Assert.Single(cat.Calls);
    }

    [Theory]
    [InlineData(UnitStatus.BitOptions.Chicken, "cat")]
    [InlineData(UnitStatus.BitOptions.BossKiller, "ship")]
    public void Targeting_options_restrict_an_attack_to_units_or_to_bosses(UnitStatus.BitOptions option, string struck)
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        var ship = field.Add(CharacterType.Party);
        ship.BossRank = BossRank.Boss;
        enemy.Targets = [cat, ship];
        enemy.Status.SetBitOptions(option, true);
        CreatePattern(enemy, "NormalAttack").Execute(isWaitingMotion: true);
        Assert.Equal(struck == "cat" ? (true, false) : (false, true), (cat.Life < 1000, ship.Life < 1000));
        // Only the excluded target remains, so the attack finds nobody and Execute must return
        // false.
        enemy.Targets = [struck == "cat" ? ship : cat];
        Assert.False(CreatePattern(enemy, "NormalAttack").Execute(isWaitingMotion: true));
    }

    [Fact]
    public void A_suicide_attack_deals_five_times_the_damage_and_kills_the_attacker()
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        enemy.Status.SetBitOptions(UnitStatus.BitOptions.CombatAttackIsSuicideBombing, true);
        CreatePattern(enemy, "NormalAttack").Execute(isWaitingMotion: true);
        // Five times 110 is 550, and 10 % either way gives 495 to 605, with a little room for
        // rounding.
        Assert.InRange(1000 - cat.Life, 495, 610);
        Assert.Equal(0, enemy.Life);
    }

    [Fact]
    public void Summoned_enemies_spawn_in_their_lanes_or_next_to_the_summoner()
    {
        using var field = new FakeBattle();
        var (enemy, _) = CreateOpponents(field);
        enemy.Enemy = new Enemy(1, 9);
        enemy.Object.LocalPosition = new(2, 3, 0);
        // The lists are matched to the enemies by index. Enemy 3 gets level 20 and lane 7. Enemy 4
        // has no level entry and takes the summoner's 9, and its lane of -1 selects the position,
        // (2, 3) + (1, 0) = (3, 3). Enemy 5 has neither lane nor position, so it gets a lane from
        // 0 to 8.
        var call = CreatePattern(
            enemy, "Invocation", "\"_enemies\": [3, 4, 5], \"_levels\": [20], \"_lanes\": [7, -1], \"_positions\": [[0, 0], [1, 0]]");
        Assert.True(call.Execute(isWaitingMotion: false));
        Assert.Equal(
            [(3, 20, 7, default), (4, 9, -1, new(3, 3))],
            field.CreatedEnemies.Take(2).Select(called => (called.Form.id, called.Level, called.Lane, called.Position)));
        Assert.InRange(field.CreatedEnemies[2].Lane, 0, 8);
        // With 21 enemies on the field, the same pattern must refuse to summon more.
        field.EnemyCount = 21;
        Assert.False(call.Execute(isWaitingMotion: false));
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1)]
    public void A_random_attack_hits_the_same_target_repeatedly_unless_limited_to_once(bool onlyOnce, int hits)
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        enemy.Status.elementType = ElementType.Dark;
        // Three hits 0.1 seconds apart end well within the one second run below. The cat is the
        // only target, so it takes all three unless each target may be hit only once.
        var json = $"\"_onlyOnceAttacking\": {(onlyOnce ? "true" : "false")}, \"_targetCount\": 3, \"_hitInterval\": 0.1";
        CreatePattern(enemy, "RandomAttack", json, value: 50).Execute(isWaitingMotion: true);
        field.Run(1);
        Assert.Equal(Enumerable.Repeat("shot 50 Dark", hits), cat.Calls);
    }

    [Fact]
    public void Status_effects_are_attached_after_the_configured_delay()
    {
        using var field = new FakeBattle();
        var (enemy, cat) = CreateOpponents(field);
        var attach = CreatePattern(enemy, "StatusEffectAttacher", "\"_effects\": [105], \"_interval\": 2");
        Assert.True(attach.Execute(isWaitingMotion: false));
        // The pattern counts as finished at once, although its effect is still waiting for the 2
        // second delay. The checks at 1.9 and 2.1 seconds enclose that moment.
        Assert.False(attach.IsExecuting);
        field.Run(1.9);
        Assert.Empty(cat.Effects.StatusEffects);
        field.Run(0.2);
        Assert.Single(cat.Effects.StatusEffects);
        // FindCombatTargets leaves out the defense line, so the pattern has no target any more.
        cat.IsDefenseLine = true;
        Assert.False(attach.Execute(isWaitingMotion: false));
    }

    [Fact]
    public void A_pattern_is_not_selectable_during_its_cooldown_or_after_a_failed_roll()
    {
        using var field = new FakeBattle();
        var (enemy, _) = CreateOpponents(field);
        var pattern = new ActionPattern(0, "", Form("Motion"), enemy.Enemy, enemy, interval: 5);
        Assert.True(pattern.CanSelect());
        Assert.True(pattern.Execute(isWaitingMotion: true));
        // The cool-down of 5 seconds still blocks selection at 4.9 and has ended at 5.1.
        field.Run(4.9);
        Assert.False(pattern.CanSelect());
        field.Run(0.2);
        Assert.True(pattern.CanSelect());

        var unlucky = new ActionPattern(0, "", Form("Motion"), enemy.Enemy, enemy, interval: 5, lotteryProbability: 0);
        Assert.False(unlucky.CanSelect());

        // The cool-down is over by now, so the refusal comes from the enemy not being owned here.
        // The failed attempt must not raise the count.
        enemy.IsMine = false;
        Assert.False(pattern.Execute(isWaitingMotion: true));
        Assert.Equal(1, pattern.ExecutedCount);
    }

    [Theory]
    [InlineData("\"kind\": \"Duration\", \"_duration\": 2", false)]
    [InlineData("\"kind\": \"Duration\", \"_duration\": 0.5", true)]
    [InlineData("\"kind\": \"DurationInterval\"", false)]
    [InlineData("\"kind\": \"Dying\"", true)]
    [InlineData("\"kind\": \"Dying\", \"_isDying\": true", false)]
    [InlineData("\"kind\": \"EnemyExistance\", \"_isAll\": true, \"_minCount\": 5", true)]
    [InlineData("\"kind\": \"EnemyExistance\", \"_bossRank\": \"Boss\"", false)]
    [InlineData("\"kind\": \"PartyExistance\", \"_maxCount\": 0", false)]
    [InlineData("\"kind\": \"PartyExistance\", \"_bossRank\": \"Boss\", \"_minCount\": 0, \"_maxCount\": 0", true)]
    [InlineData("\"kind\": \"EnemyPosition\", \"_minPosition\": [0, 0], \"_maxPosition\": [1, 1]", true)]
    [InlineData("\"kind\": \"EnemyPosition\", \"_minPosition\": [0.1, 0], \"_maxPosition\": [1, 1]", false)]
    [InlineData("\"kind\": \"HazardWallExistance\"", false)]
    [InlineData("\"kind\": \"NearestParty\", \"_distance\": 2", true)]
    [InlineData("\"kind\": \"NearestParty\", \"_distance\": 0.9", false)]
    [InlineData("\"kind\": \"PartyExistanceInAttackTriggerRange\", \"_isExistance\": true", true)]
    [InlineData("\"kind\": \"RemainingLife\", \"_minLifeRate\": 0.25, \"_maxLifeRate\": 0.25", true)]
    [InlineData("\"kind\": \"RemainingLife\", \"_minLifeRate\": 0.3, \"_maxLifeRate\": 1", false)]
    [InlineData("\"kind\": \"NearestParty\", \"_distance\": 2, \"deselectionRate\": 1", false)]
    public void Action_conditions_are_evaluated_against_the_battle_state(string condition, bool holds)
    {
        // The cases are judged against one scene: five enemies reported, one second elapsed, the
        // enemy at the origin with 250 of 1000 life, and the cat 1 unit away. Limits are
        // inclusive, so a life rate range of 0.25 to 0.25 holds, as does a minimum position of (0,
        // 0). A distance of 0.9 misses the cat, and a deselectionRate of 1 rejects a condition
        // that would otherwise hold.
        using var field = new FakeBattle { EnemyCount = 5 };
        var (enemy, cat) = CreateOpponents(field);
        cat.Object.LocalPosition = new(1, 0, 0);
        enemy.IncreaseLife(-750);
        field.Run(1);
        var form = FakeBattle.Record<ActionConditionForm>($$"""{ "id": 999, {{condition}} }""");
        Assert.Equal(holds, form.Holds(new ActionPattern(0, "", Form("Motion"), enemy.Enemy, enemy, interval: 5)));
    }

    /// <summary>An enemy with an attack of 110 and a cat within its reach.</summary>
    private static (FakeUnit Enemy, FakeUnit Cat) CreateOpponents(FakeBattle field)
    {
        var (enemy, cat) = (field.Add(CharacterType.Enemy), field.Add(CharacterType.Party));
        // These values are set directly on Status, so they last only until the enemy's status is
        // rebuilt.
        enemy.Status.combatAttack = 100;
        enemy.Status.magicPower = 10;
        enemy.Targets = [cat];
        return (enemy, cat);
    }

    /// <summary>
    /// The minimum and maximum are equal, so the enemy's level has no influence on the value.
    /// </summary>
    private static ActionPattern CreatePattern(FakeUnit enemy, string kind, string fields = "\"_property\": \"Combat\"", float value = 0) =>
        new(0, "", Form(kind, fields), enemy.Enemy, enemy, minValue: value, maxValue: value);

    /// <summary>
    /// The two attack kinds get no target type and work with the Targets list that the test sets,
    /// while other kinds search for foes. A target count of 9 is added only when the fields do not
    /// bring their own, which avoids a duplicate key in the JSON.
    /// </summary>
    private static ActionPatternForm Form(string kind, string fields = "\"_property\": \"Combat\"") => FakeBattle.Record<ActionPatternForm>(
        $$"""
        {
          "id": 999, "kind": "{{kind}}", "_targetType": "{{(kind is "NormalAttack" or "RandomAttack" ? "None" : "Foes")}}",
          {{(fields.Contains("_targetCount") ? "" : "\"_targetCount\": 9,")}} {{fields}}
        }
        """);
}
