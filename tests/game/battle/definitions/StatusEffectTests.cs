using Orvane.Battles;
using static Orvane.StatusEffectForm;

namespace Orvane.Tests;

/// <summary>When effects come, work and go.</summary>
public sealed class StatusEffectTests
{
    [Fact]
    public void Effects_change_the_base_status_one_after_the_other_and_never_add_up()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        cat.Base.combatAttack = 9;
        Give(cat, Make(1, "EnhanceCombatAttack"), 1.5f);
        Give(cat, Make(2, "EnhanceCombatAttack", "\"fixedValue\": 2"), 100);
        Assert.Equal(28, cat.Status.combatAttack);
        cat.Rebuild();
        Assert.Equal(28, cat.Status.combatAttack);
        cat.RemoveStatusEffect(cat.Effects.StatusEffects[0]);
        Assert.Equal(18, cat.Status.combatAttack);
    }

    [Fact]
    public void Abilities_count_outside_of_battles_too()
    {
        using var test = TestGame.Empty();
        // ミカン takes 15 % less damage, ミゾレ 30 % less from fire.
        Assert.Equal(0.85f, new Party(20).CalculateStatus(withAbilities: true).Boosts.Defense.Get(BoostProperties.Combat));
        var mizore = new Party(39).CalculateStatus(withAbilities: true).Boosts.Defense;
        Assert.Equal((0.7f, 1), (mizore.Get(BoostProperties.Magic | BoostProperties.Fire), mizore.Get(BoostProperties.Magic)));
    }

    [Fact]
    public void A_new_effect_leaves_the_others_at_work()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        Give(cat, Make(1, "SuperArmor"), 1, CallOnMethod.Start);
        Give(cat, Make(2, "Chicken"), 1, CallOnMethod.Start);
        Assert.Equal(UnitStatus.BitOptions.SuperArmor | UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
    }

    [Theory]
    [InlineData("OverrideIfDuration", 0, 1, 1)]
    [InlineData("OverrideIfDuration", 3, 1, 2)]
    [InlineData("Forbidden", 3, 1, 1)]
    [InlineData("Override", 0, 1, 2)]
    [InlineData("PermitAll", 0, 2, 1)]
    public void The_same_effect_again(string rule, float duration, int count, float value)
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        var form = Make(1, "EnhanceLife", $"\"overlapAuthority\": \"{rule}\", \"duration\": {duration}");
        Give(cat, form, 1);
        var id = cat.Effects.StatusEffects[0].InstanceId;
        Give(cat, form, 2);
        Assert.Equal((count, id, value), (cat.Effects.StatusEffects.Count, cat.Effects.StatusEffects[0].InstanceId, cat.Effects.StatusEffects[0].value));

        // When it is over it may come again.
        cat.RemoveStatusEffect(form);
        Assert.Empty(cat.Effects.StatusEffects);
        Give(cat, form, 1);
        Assert.Single(cat.Effects.StatusEffects);
    }

    [Fact]
    public void Some_effects_may_come_once_from_every_kind_of_unit()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        var form = Make(1, "EnhanceLife", "\"overlapAuthority\": \"Forbidden\", \"isPermitOthers\": true");
        foreach (var attacher in new[] { 10001, 10002, 10001 })
        {
            var other = field.Add(CharacterType.Party);
            other.ClassificationId = attacher;
            cat.AddStatusEffects(other, [form], 2, StatusEffect.UseType.Skill, CallOnMethod.FinishedStrike);
        }
        Assert.Equal(4000, cat.Status.life);
    }

    [Fact]
    public void What_an_effect_brings_its_own_unit_comes_a_frame_later()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        var friend = field.Add(CharacterType.Party);
        Give(cat, Make(1, "StartAttacher", "\"_targetType\": \"Friends\", \"_effects\": [123]"), 1.2f);
        Assert.Equal((0, 1.2f), (cat.Status.combatVelocity, friend.Effects.StatusEffects[0].value));
        Assert.Single(cat.Effects.StatusEffects);
        field.Step();
        Assert.Equal([1, 123], cat.Effects.StatusEffects.Select(effect => effect.Form!.id));
    }

    [Fact]
    public void An_effect_waits_for_its_moment()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        Give(cat, Make(1, "Chicken", "\"startTiming\": \"FinishedStrike\""), 1, CallOnMethod.Start);
        Give(cat, Make(2, "SeekTarget", "\"startTiming\": \"None\""), 1, CallOnMethod.Start);
        cat.CallOnStrikeAttacked(field.Add(CharacterType.Enemy));
        Assert.Equal(UnitStatus.BitOptions.None, cat.Status.bitOptions);
        cat.CallOnFinishedStrike();
        Assert.Equal(UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
    }

    [Fact]
    public void The_end_of_a_strike_takes_what_was_meant_for_it()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        Give(cat, Make(1, "Chicken", "\"endTiming\": \"Striked\""), 1);
        Give(cat, Make(2, "SeekTarget", "\"endTiming\": \"FinishedStrike\""), 1);
        Give(cat, Make(3, "AceCombat"), 1);
        cat.Effects.Remove(UnitTiming.Striked);
        cat.Rebuild();
        Assert.Equal(UnitStatus.BitOptions.SeekTarget | UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
        cat.Effects.Remove(UnitTiming.FinishedStrike);
        cat.Rebuild();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
    }

    [Fact]
    public void Who_is_nearly_beaten_gets_stronger_each_time()
    {
        using var field = new Field();
        var cat = field.Add(CharacterType.Party);
        Give(cat, Make(1, "AceCombat", "\"startTiming\": \"Dying\""), 1);
        Give(cat, Make(2, "Chicken", "\"endTiming\": \"Dying\""), 1);
        cat.IncreaseLife(-750);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.Chicken, cat.Status.bitOptions);
        cat.IncreaseLife(-1);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
        cat.IncreaseLife(1);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.None, cat.Status.bitOptions);
        cat.IncreaseLife(-1);
        cat.UpdateInCombat();
        Assert.Equal(UnitStatus.BitOptions.AceCombat, cat.Status.bitOptions);
    }

    [Fact]
    public void An_effect_is_seen_once_and_only_by_who_leads_the_unit()
    {
        using var field = new Field();
        var form = Make(1, "Chicken", "\"startingEffect\": \"HealEffect.prefab\", \"duration\": 3");
        var cat = field.Add(CharacterType.Party);
        Give(cat, form, 1);
        Give(cat, form, 1);
        field.Run(3.1);
        cat.UpdateInCombat();
        Assert.Equal(["shown HealEffect.prefab", "hidden HealEffect.prefab", "shown HealEffect.prefab", "hidden HealEffect.prefab"], cat.Diary);

        var other = field.Add(CharacterType.Party);
        other.IsMine = false;
        Give(other, form, 1);
        Assert.Empty(other.Diary);
    }

    private static StatusEffectForm Make(int id, string kind, string fields = "\"duration\": 0") =>
        Field.Record<StatusEffectForm>($$"""{ "id": {{id}}, "kind": "{{kind}}", {{fields}} }""");

    private static void Give(FieldUnit unit, StatusEffectForm effect, float value, CallOnMethod moment = CallOnMethod.FinishedStrike) =>
        unit.AddStatusEffects(null, [effect], value, StatusEffect.UseType.Skill, moment);
}
