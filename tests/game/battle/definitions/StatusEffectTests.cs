/*
 * Checks how status effects change a unit's computed Status, when they start and stop, and what
 * happens when the same one is added twice. Most tests build an effect record from JSON with
 * CreateEffect, attach it with AddEffect to a unit of a fake battle, and then read the unit's
 * Status or its list of StatusEffects. Status is a computed result, so the test that removes
 * effects by timing calls Rebuild before reading it. Time-dependent effects only move on when the
 * test steps the battle or calls UpdateInCombat.
 */
using Orvane.Battles;
using static Orvane.StatusEffectForm;

namespace Orvane.Tests;

/// <summary>How status effects are added, applied and removed.</summary>
public sealed class StatusEffectTests
{
    [Fact]
    public void Effects_apply_in_order_and_do_not_accumulate_when_the_status_is_rebuilt()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        cat.Base.combatAttack = 9;
        AddEffect(cat, CreateEffect(1, "EnhanceCombatAttack"), 1.5f);
        AddEffect(cat, CreateEffect(2, "EnhanceCombatAttack", "\"fixedValue\": 2"), 100);
        // The first effect gives 9 * 1.5 = 13.5, which becomes 14, and the second doubles that to
        // 28. Without rounding in between, the result would be 27. The second effect uses its
        // fixedValue of 2 in place of the 100 passed in.
        Assert.Equal(28, cat.Status.combatAttack);
        cat.Rebuild();
        Assert.Equal(28, cat.Status.combatAttack);
        // Removal recomputes from the base value, 9 * 2 = 18, without an explicit Rebuild.
        cat.RemoveStatusEffect(cat.Effects.StatusEffects[0]);
        Assert.Equal(18, cat.Status.combatAttack);
    }

    [Fact]
    public void Abilities_apply_outside_battles()
    {
        using var test = TestGame.Empty();
        // ミカン takes 15 % less damage, ミゾレ 30 % less from fire.
        Assert.Equal(0.85f, new Party(20).CalculateStatus(withAbilities: true).Boosts.Defense.Get(BoostProperties.Combat));
        var mizore = new Party(39).CalculateStatus(withAbilities: true).Boosts.Defense;
        // The reduction needs both flags, so magic without fire keeps a factor of 1.
        Assert.Equal((0.7f, 1), (mizore.Get(BoostProperties.Magic | BoostProperties.Fire), mizore.Get(BoostProperties.Magic)));
    }

    [Fact]
    public void Adding_an_effect_keeps_the_others_active()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect(1, "SuperArmor"), 1, CallOnMethod.Start);
        AddEffect(cat, CreateEffect(2, "Chicken"), 1, CallOnMethod.Start);
        Assert.Equal(UnitStatus.BitOptions.SuperArmor | UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
    }

    /// <summary>
    /// The last two columns are the expected number of effects and the value of the first one. The
    /// second add passes 2, so a value of 2 means the running effect was overwritten.
    /// OverrideIfDuration does that for a duration of 3 but not for 0, and PermitAll leaves the
    /// first at 1 and lists a second.
    /// </summary>
    [Theory]
    [InlineData("OverrideIfDuration", 0, 1, 1)]
    [InlineData("OverrideIfDuration", 3, 1, 2)]
    [InlineData("Forbidden", 3, 1, 1)]
    [InlineData("Override", 0, 1, 2)]
    [InlineData("PermitAll", 0, 2, 1)]
    public void Adding_the_same_effect_again_follows_its_overlap_rule(string rule, float duration, int count, float value)
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        var form = CreateEffect(1, "EnhanceLife", $"\"overlapAuthority\": \"{rule}\", \"duration\": {duration}");
        AddEffect(cat, form, 1);
        // Taken before the second add, to show that an override changes the existing instance and
        // keeps its id.
        var id = cat.Effects.StatusEffects[0].InstanceId;
        AddEffect(cat, form, 2);
        Assert.Equal(
            (count, id, value),
            (cat.Effects.StatusEffects.Count, cat.Effects.StatusEffects[0].InstanceId, cat.Effects.StatusEffects[0].value));

        // Once removed, it can be added again.
        cat.RemoveStatusEffect(form);
        // Removal by form must clear every instance made from it, as PermitAll has two at this
        // point.
        Assert.Empty(cat.Effects.StatusEffects);
        AddEffect(cat, form, 1);
        Assert.Single(cat.Effects.StatusEffects);
    }

    [Fact]
    public void An_effect_that_permits_others_stacks_once_per_source_unit_type()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        var form = CreateEffect(1, "EnhanceLife", "\"overlapAuthority\": \"Forbidden\", \"isPermitOthers\": true");
        // The third source is a new unit but repeats 10001, so its effect is refused. Two
        // doublings of a life of 1000 give 4000, where three would give 8000.
        foreach (var attacher in new[] { 10001, 10002, 10001 })
        {
            var other = field.Add(CharacterType.Party);
            other.ClassificationId = attacher;
            cat.AddStatusEffects(other, [form], 2, StatusEffect.UseType.Skill, CallOnMethod.FinishedStrike);
        }
        Assert.Equal(4000, cat.Status.life);
    }

    [Fact]
    public void An_effect_attached_to_its_own_unit_is_added_one_frame_later()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        var friend = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect(1, "StartAttacher", "\"_targetType\": \"Friends\", \"_effects\": [123]"), 1.2f);
        // The friend has the attached effect at once, with the attacher's own value of 1.2, while
        // the unit itself still lists only the attacher.
        Assert.Equal((0, 1.2f), (cat.Status.combatVelocity, friend.Effects.StatusEffects[0].value));
        Assert.Single(cat.Effects.StatusEffects);
        field.Step();
        Assert.Equal([1, 123], cat.Effects.StatusEffects.Select(effect => effect.Form!.id));
    }

    [Fact]
    public void An_effect_is_inactive_until_its_start_timing()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect(1, "Chicken", "\"startTiming\": \"FinishedStrike\""), 1, CallOnMethod.Start);
        // None matches no moment raised in this test, so SeekTarget must be missing from both
        // results.
        AddEffect(cat, CreateEffect(2, "SeekTarget", "\"startTiming\": \"None\""), 1, CallOnMethod.Start);
        cat.CallOnStrikeAttacked(field.Add(CharacterType.Enemy));
        Assert.Equal(UnitStatus.BitOptions.None, cat.Status.bitOptions);
        cat.CallOnFinishedStrike();
        Assert.Equal(UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
    }

    [Fact]
    public void Effects_are_removed_at_their_end_timing()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect(1, "Chicken", "\"endTiming\": \"Striked\""), 1);
        AddEffect(cat, CreateEffect(2, "SeekTarget", "\"endTiming\": \"FinishedStrike\""), 1);
        AddEffect(cat, CreateEffect(3, "AceCombat"), 1);
        // Remove takes effects off the list by timing, and the Rebuild after it brings the flags
        // up to date. AceCombat names no end timing and survives both removals.
        cat.Effects.Remove(UnitTiming.Striked);
        cat.Rebuild();
        Assert.Equal(UnitStatus.BitOptions.SeekTarget | UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
        cat.Effects.Remove(UnitTiming.FinishedStrike);
        cat.Rebuild();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
    }

    [Fact]
    public void Low_life_effects_activate_each_time_life_falls_below_a_quarter()
    {
        using var field = new FakeBattle();
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, CreateEffect(1, "AceCombat", "\"startTiming\": \"Dying\""), 1);
        AddEffect(cat, CreateEffect(2, "Chicken", "\"endTiming\": \"Dying\""), 1);
        // Losing 750 of 1000 leaves exactly a quarter, which does not count as below it. One more
        // point, leaving 249, triggers Dying.
        cat.IncreaseLife(-750);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
        cat.IncreaseLife(-1);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
        cat.IncreaseLife(1);
        cat.UpdateInCombat();
        // Back at 250, AceCombat switches off but stays attached, so it can start again. Chicken
        // was removed at its end timing and does not return.
        Assert.Equal(UnitStatus.BitOptions.None, cat.Status.bitOptions);
        cat.IncreaseLife(-1);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
    }

    [Fact]
    public void Effect_visuals_are_not_duplicated_and_are_started_only_by_the_owning_client()
    {
        using var field = new FakeBattle();
        var form = CreateEffect(1, "Chicken", "\"startingEffect\": \"HealEffect.prefab\", \"duration\": 3");
        var cat = field.Add(CharacterType.Party);
        AddEffect(cat, form, 1);
        AddEffect(cat, form, 1);
        field.Run(3.1);
        cat.UpdateInCombat();
        // The second add hides the running visual before showing it again, so two are never
        // visible together. The last hide comes from the duration of 3 seconds running out.
        Assert.Equal(
            ["shown HealEffect.prefab", "hidden HealEffect.prefab", "shown HealEffect.prefab", "hidden HealEffect.prefab"], cat.Calls);

        var other = field.Add(CharacterType.Party);
        other.IsMine = false;
        AddEffect(other, form, 1);
        Assert.Empty(other.Calls);
    }

    /// <summary>
    /// The fields argument is a raw JSON fragment that replaces the default duration entry, so a
    /// caller that passes other fields must include a duration if it needs one.
    /// </summary>
    private static StatusEffectForm CreateEffect(int id, string kind, string fields = "\"duration\": 0") =>
        FakeBattle.Record<StatusEffectForm>($$"""{ "id": {{id}}, "kind": "{{kind}}", {{fields}} }""");

    /// <summary>
    /// Passes no source unit. The moment is the timing at which the effect is added, so the start
    /// timing test passes Start to keep the add itself from being the awaited FinishedStrike.
    /// </summary>
    private static void AddEffect(FakeUnit unit, StatusEffectForm effect, float value, CallOnMethod moment = CallOnMethod.FinishedStrike) =>
        unit.AddStatusEffects(null, [effect], value, StatusEffect.UseType.Skill, moment);
}
