/*
 * Checks the kinds of status effect, from plain stat changes to effects that act over time or
 * react to a strike. Stat kinds are applied directly to a status object. The others are attached
 * to fake units, which log what happens to them in Calls, and time passes only through Step and
 * Run. CreateEffect builds the record from a kind name and extra JSON fields, and AddEffect
 * attaches it as if the unit had just landed.
 */
using Orvane.Battles;
using Orvane.StatusEffects;
using static Orvane.BoostProperties;
using static Orvane.UnitStatus;

namespace Orvane.Tests;

public sealed class StatusEffectKindTests
{
    /// <summary>
    /// Rounding differs by stat: an attack of 7 × 1.5 = 10.5 becomes 11, and 2 + 3.7 strikes become
    /// 6, but magic level 2 with 1.9 gives 3. Attack speed divides the interval, so 2 turns 3 into
    /// 1.5. The charge turn count stops at 0 when more is taken off than is left. A kind that
    /// changes two stats has a row for each.
    /// </summary>
    [Theory]
    [InlineData("EnhanceAttackTriggerRange", 1.5f, "attackTriggerRange", 2, 3)]
    [InlineData("EnhanceAttackTriggerRange", 1.5f, "areaBlastRange", 2, 3)]
    [InlineData("EnhanceCombatAttack", 1.5f, "combatAttack", 7, 11)]
    [InlineData("EnhanceDying", 1.5f, "combatAttack", 7, 11)]
    [InlineData("EnhanceCombatAttackInterval", 0.5f, "combatAttackInterval", 3, 1.5f)]
    [InlineData("EnhanceCombatAttackSpeed", 2, "combatAttackInterval", 3, 1.5f)]
    [InlineData("EnhanceCombatVelocity", 1.5f, "combatVelocity", 1, 1.5f)]
    [InlineData("EnhanceLife", 1.5f, "life", 7, 11)]
    [InlineData("EnhanceMagicPower", 1.5f, "magicPower", 7, 11)]
    [InlineData("EnhanceSwapCombatMagic", 9, "magicPower", 7, 1)]
    [InlineData("ReflectDamage", 0.2f, "reflectionRate", 0, 0.2f)]
    [InlineData("AbsorbDamage", 0.2f, "absorbRate", 0, 0.2f)]
    [InlineData("AntiPoison", 0.5f, "poisonRate", 1, 0.5f)]
    [InlineData("BossKiller", 0.5f, "bossKillerRate", 1, 0.5f)]
    [InlineData("EnhanceCost", 0.5f, "cost", 75, 38)]
    [InlineData("EnhanceMagicLevel", 1.9f, "magicLevel", 2, 3)]
    [InlineData("EnhanceSkillChargeTurnCount", 2, "skillChargeTurnCount", 5, 3)]
    [InlineData("EnhanceSkillChargeTurnCount", 5, "skillChargeTurnCount", 3, 0)]
    [InlineData("EnhanceSpawnInterval", 0.5f, "spawnInterval", 3, 2)]
    [InlineData("EnhanceStrikeAttack", 1.5f, "strikeAttack", 7, 11)]
    [InlineData("EnhanceStrikeVelocity", 1.5f, "strikeVelocity", 2, 3)]
    [InlineData("EnhanceStrikeVelocity", 1.5f, "strikeMoveLength", 2, 3)]
    [InlineData("Escape", 2, "escapeVelocity", 0, 2)]
    [InlineData("KnockbackAttack", 2, "knockbackAttack", 0, 2)]
    [InlineData("MultiStrikeAttack", 3.7f, "multiStrikeAttackCount", 2, 6)]
    [InlineData("StrikeHoming", 240, "strikeHomingAngularVelocity", 0, 240)]
    [InlineData("AdsorbableStrikeAttack", 1, "secondStrikeVelocity", 5, 0)]
    [InlineData("SpecialCombat", 1, "secondStrikeVelocity", 5, 0)]
    public void Each_effect_kind_modifies_its_stat(string kind, float value, string name, float before, float after)
    {
        using var test = TestGame.Empty();
        Assert.Equal(after, FakeBattle.Modify<PartyStatus>(CreateEffect(kind), value, name, before));
    }

    [Fact]
    public void Each_option_effect_sets_one_distinct_flag()
    {
        using var test = TestGame.Empty();
        // The kinds are found by reflection, so a new subclass of OptionEffect is tested without
        // being listed here. Its class name must also work as its kind in JSON.
        var kinds = typeof(OptionEffect).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(OptionEffect))).ToList();
        var options = kinds.ConvertAll(kind =>
        {
            var status = new EnemyStatus();
            CreateEffect(kind.Name).Modify(status, 1);
            return status.bitOptions;
        });
        // One set bit per effect rules out empty and combined options. Comparing the distinct
        // count below then rules out two effects sharing a bit.
        Assert.All(options, option => Assert.Equal(1, BitUtil.Count32bit((uint)option)));
        Assert.Equal(kinds.Count, options.Distinct().Count());
    }

    /// <summary>
    /// The last two columns are damage that must be multiplied and damage that must stay at 1. A
    /// size killer applies to Magic but not to Bom. With _allElement, plain Bom damage is reduced
    /// while Bom with Fire is not.
    /// </summary>
    [Theory]
    [InlineData("BossRankKiller", "\"_bossRank\": \"Boss\"", 2, Strike | Boss, Strike | Junior)]
    [InlineData("SizeKiller", "\"_size\": \"LargeSize\"", 2, Magic | LargeSize, Bom | LargeSize)]
    [InlineData("BossRankShield", "\"_bossRank\": \"Junior\"", 2, Combat | Junior, Combat)]
    [InlineData("SizeShield", "\"_size\": \"XSmallSize\"", 2, Strike | XSmallSize, Strike)]
    [InlineData("ResistElement", "\"_element\": \"Fire\"", 0.7f, Bom | Fire, Bom)]
    [InlineData("ResistElement", "\"_allElement\": true", 0.7f, Bom, Bom | Fire)]
    public void Killers_and_shields_multiply_one_kind_of_damage(
        string kind, string fields, float boost, BoostProperties multiplied, BoostProperties untouched)
    {
        using var test = TestGame.Empty();
        var status = new EnemyStatus();
        // ResistElement takes the share to remove, so a multiplier of 0.7 is requested as 0.3.
        CreateEffect(kind, fields).Modify(status, kind == "ResistElement" ? 1 - boost : boost);
        // Killers work on the offense side and shields on the defense side. The opposite side is
        // kept as well, to prove that it stays at 1.
        var (boosts, others) = kind.EndsWith("Killer", StringComparison.Ordinal)
            ? (status.Boosts.Offense, status.Boosts.Defense)
            : (status.Boosts.Defense, status.Boosts.Offense);
        Assert.Equal((boost, 1, 1), (boosts.Get(multiplied), boosts.Get(untouched), others.Get(multiplied)));
    }

    [Fact]
    public void Only_a_magician_with_magic_left_can_be_silenced()
    {
        using var field = new FakeBattle();
        var magician = field.Add(CharacterType.Party);
        magician.UnitType = UnitType.Magician;
        magician.RemainingShotCount = 1;
        // This magician gets no remaining shots, and the fighter below has a shot but is no
        // magician. Each misses one of the two conditions.
        var spent = field.Add(CharacterType.Party);
        spent.UnitType = UnitType.Magician;
        var fighter = field.Add(CharacterType.Party);
        fighter.RemainingShotCount = 1;
        var silence = CreateEffect("Silence");
        foreach (var unit in field.Units)
            AddEffect(unit, silence);
        field.Step();
        Assert.Equal([1, 0, 0], field.Units.Select(unit => unit.Effects.StatusEffects.Count));
        Assert.True(magician.Status.HasBitOptions(BitOptions.Silence));

        // Anti-silence removes the silence and blocks a new one.
        AddEffect(magician, CreateEffect("AntiSilence"));
        field.Step();
        // The same silence record that worked before is used again, so a refusal can come only
        // from the anti-silence now attached.
        AddEffect(magician, silence);
        field.Step();
        Assert.Equal("AntiSilence", Assert.Single(magician.Effects.StatusEffects).Form!.GetType().Name);
        Assert.False(magician.Status.HasBitOptions(BitOptions.Silence));
    }

    [Fact]
    public void Poison_deals_damage_at_each_interval_until_it_expires()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        // With an interval of 1 and a duration of 2.5, hits are due at 1 and 2, and the one at 3
        // falls after the end.
        AddEffect(cat, CreateEffect("Poison", "\"_interval\": 1, \"duration\": 2.5, \"statusEffectType\": \"Poison\""), 0.05f);
        // Stopping at 0.9 shows that attaching the poison does not cause a hit by itself.
        field.Run(0.9);
        Assert.Empty(cat.Calls);
        field.Run(2);
        // The duration has passed at 2.9. The run after this call shows that no further hit
        // follows.
        cat.UpdateInCombat();
        field.Run(3);
        Assert.Equal(["poison 0.05", "poison 0.05"], cat.Calls);
        Assert.Empty(cat.Effects.StatusEffects);
    }

    [Fact]
    public void A_unit_immune_to_poison_takes_no_poison_damage()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        cat.Base.poisonRate = 0;
        // The starting effect is given because showing it would be logged too, so an empty log
        // proves that neither damage nor visual occurred.
        AddEffect(cat, CreateEffect("Poison", "\"_interval\": 1, \"startingEffect\": \"a.prefab\""));
        field.Run(3);
        Assert.Empty(cat.Calls);

        // As in a resumed battle.
        cat.Effects.Restore(cat);
        field.Run(3);
        Assert.Empty(cat.Calls);
    }

    [Fact]
    public void Periodic_healing_restores_allies_up_to_their_maximum_life()
    {
        using var field = new FakeBattle();
        var healer = field.Add(CharacterType.Party);
        var tired = field.Add(CharacterType.Party);
        tired.IncreaseLife(-500);
        var scratched = field.Add(CharacterType.Party);
        // One missing point is far less than the heal of 101, which shows that life stops at 1000.
        scratched.IncreaseLife(-1);
        var foe = field.Add(CharacterType.Enemy);
        foe.IncreaseLife(-500);
        AddEffect(
            healer,
            CreateEffect("HealInterval", "\"_interval\": 2, \"_targetType\": \"Friends\", \"startTiming\": \"FinishedStrike\""),
            0.1001f);
        // The first heal comes without running the field, because startTiming matches the method
        // AddEffect passes. A share of 0.1001 of 1000 life is 100.1, which is rounded up to 101,
        // so 500 becomes 601.
        Assert.Equal((601, 1000, 500), (tired.Life, scratched.Life, foe.Life));
        // A unit at full life shows the effect but no number.
        Assert.Equal(["shown HealEffect.prefab"], healer.Calls);
        // Exactly one interval of 2 passes here, adding another 101 to reach 702.
        field.Run(2.1);
        Assert.Equal(702, tired.Life);
    }

    [Theory]
    [InlineData(3, 2, "frozen 3")]
    [InlineData(0, 2, "frozen 2")]
    public void A_pause_lasts_for_its_duration_or_else_its_value(float duration, float value, string frozen)
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        // A duration above 0 wins over the value, so 3 and 2 freeze for 3. With a duration of 0
        // the value 2 is used.
        AddEffect(cat, CreateEffect("Pause", $"\"duration\": {duration}"), value);
        Assert.Equal([frozen], cat.Calls);
        // At 2.1 a pause of 2 is over but a pause of 3 is not, so only the latter may still be
        // attached.
        field.Run(2.1);
        cat.UpdateInCombat();
        Assert.Equal(duration > 0, cat.Effects.StatusEffects.Count == 1);

        var calm = field.Add(CharacterType.Party);
        AddEffect(calm, CreateEffect("AntiPause"));
        AddEffect(calm, CreateEffect("Pause"), value);
        field.Step();
        // The freeze would be logged as soon as it was attached, so an empty log means that the
        // pause was refused and not merely cut short.
        Assert.Empty(calm.Calls);
        Assert.Single(calm.Effects.StatusEffects);
    }

    [Fact]
    public void A_launcher_fires_once_for_each_foe_that_is_struck()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        cat.Base.combatAttack = 10;
        cat.Base.magicPower = 100;
        // The launched value is the effect value times the stat: 1.5 × 10 combat attack is 15, and
        // 2 × 100 magic power below is 200.
        AddEffect(cat, CreateEffect("StrikeCombatDamageLauncher", "\"_relativeCharacterType\": \"Foes\""), 1.5f);
        AddEffect(cat, CreateEffect("StrikeMagicDamageLauncher", "\"_relativeCharacterType\": \"Foes\", \"_multipleStrike\": true"), 2);
        var foe = field.Add(CharacterType.Enemy);
        // The same foe is struck twice. The combat launcher fires once, while _multipleStrike lets
        // the magic launcher fire both times.
        cat.CallOnStrikeAttacked(foe);
        cat.CallOnStrikeAttacked(foe);
        // Touching an ally must add nothing to the log, because both launchers are limited to
        // foes.
        cat.CallOnStrikeFriend(field.Add(CharacterType.Party));
        Assert.Equal(["launch 15 Combat", "launch 200 Magic", "launch 200 Magic"], cat.Calls);
    }

    [Fact]
    public void Effects_chosen_by_the_touched_element_are_attached_to_the_striker()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect("StrikeAttacherByElement", "\"_relativeCharacterType\": \"Friends\", \"_effects\": [121, 123]"));
        foreach (var element in new[] { ElementType.None, ElementType.Water, ElementType.Dark })
        {
            var friend = field.Add(CharacterType.Party);
            friend.Status.elementType = element;
            cat.CallOnStrikeFriend(friend);
            field.Step();
        }
        // Id 999 is the attaching effect itself. The three touches leave just one more effect,
        // 123, so touching an element without an entry has to be harmless.
        Assert.Equal([999, 123], cat.Effects.StatusEffects.Select(effect => effect.Form!.id));
    }

    [Fact]
    public void An_empty_element_entry_does_not_trigger_landing_effects_in_flight()
    {
        using var field = new FakeBattle();
        var (cat, friend) = (field.Add(CharacterType.Party), field.Add(CharacterType.Party));
        friend.Status.elementType = ElementType.Fire;
        // The 0 is the empty entry, and it is the one that a Fire ally selects.
        var byElement = CreateEffect("StrikeAttacherByElement", "\"_relativeCharacterType\": \"Friends\", \"_effects\": [0, 123]");
        // AddEffect is not used here, because it would attach the effects as if the unit had
        // landed. An early trigger of effect 313 would show up in CreatedParties.
        cat.AddStatusEffects(
            null, [byElement, Asset.Load<StatusEffectForm>(313)], 1, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start);
        cat.CallOnStrikeFriend(friend);
        field.Step();
        Assert.Empty(field.CreatedParties);
    }

    [Fact]
    public void A_summon_with_missing_entries_uses_level_1_and_no_offset()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party, x: 2);
        // The lists differ in length on purpose. The first summon has level 15 and appears at 2 +
        // 1 = 3, while the second falls back to level 1 and the position of the caster.
        AddEffect(cat, CreateEffect("InvocateParty", "\"_parties\": [12, 1], \"_levels\": [15], \"_spawnPositions\": [[1, 0]]"));
        Assert.Equal([(12, 15, new(3, 0)), (1, 1, new(2, 0))], field.CreatedParties);
    }

    [Fact]
    public void A_drawn_instance_id_that_is_taken_is_drawn_again()
    {
        int takenId;
        // The first battle is disposed before the second starts, and only the id drawn in it is
        // kept.
        using (new FakeBattle())
            takenId = new StatusEffect().InstanceId;
        // The same seed draws the same id again.
        using var field = new FakeBattle();
        var (effects, form) = (new StatusEffectManager(), CreateEffect("EnhanceLife"));
        effects.Add(null, form, 1, StatusEffect.UseType.Skill, takenId);
        // No id is passed here, so one is drawn and collides with takenId. Any extra random draw
        // before this call would prevent the collision, and the test would then pass without
        // proving anything.
        effects.Add(null, form, 1, StatusEffect.UseType.Skill);
        Assert.Equal(2, effects.StatusEffects.Count);
    }

    [Fact]
    public void A_struck_enemy_counterattacks_until_the_effect_is_removed()
    {
        using var field = new FakeBattle();
        var enemy = field.Add(CharacterType.Enemy);
        // The enemy needs its list of valid patterns before the effect is attached, and enemy 102
        // from the content supplies it.
        enemy.ValidActionPatterns = new Enemy(102).CalculateValidActionPatterns(enemy);
        AddEffect(enemy, CreateEffect("ExecuteActionPattern", "\"_actionPattern\": 210"));
        enemy.OnStriked.Invoke(enemy);
        // Removing the effect must also detach its handler from OnStriked. Otherwise the second
        // call below would log another pattern.
        enemy.RemoveStatusEffect(enemy.Effects.StatusEffects[0]);
        enemy.OnStriked.Invoke(enemy);
        Assert.Equal(["pattern 1"], enemy.Calls);
    }

    /// <summary>
    /// PermitAll lets effects with the shared id 999 exist side by side on one unit. The default
    /// field only keeps the JSON valid after the comma.
    /// </summary>
    private static StatusEffectForm CreateEffect(string kind, string fields = "\"duration\": 0") =>
        FakeBattle.Record<StatusEffectForm>($$"""{ "id": 999, "kind": "{{kind}}", "overlapAuthority": "PermitAll", {{fields}} }""");

    /// <summary>
    /// Effects whose start timing is FinishedStrike act during this call, so some tests check
    /// results without a step.
    /// </summary>
    private static void AddEffect(FakeUnit unit, StatusEffectForm effect, float value = 1) =>
        unit.AddStatusEffects(null, [effect], value, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.FinishedStrike);
}
