/*
 * Runs skills from the game content through one staged strike and compares the outcome with fixed
 * numbers. SimulateStrike sets round base stats, plays the flight, the two contacts and the
 * landing, and returns the three units along with the stats the striker had in flight. Expected
 * values depend on those base stats, so changing either side means recalculating the other.
 */
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Checks that the skills in the content do what their descriptions say.</summary>
public sealed class SkillTests
{
    /// <summary>
    /// The base values are 100 for both attacks and 1.5 for the attack interval. A combat attack of
    /// 140 is therefore 40 percent more, and 1.0714285 is 1.5 / 1.4.
    /// </summary>
    [Theory]
    [InlineData(10, "flying", "strikeAttack", 150)]
    [InlineData(10, "flying", "knockbackAttack", 2)]
    [InlineData(22, "flying", "multiStrikeAttackCount", 2)]
    [InlineData(22, "flying", "strikeHomingAngularVelocity", 240)]
    [InlineData(33, "flying", "strikeVelocity", 14)]
    [InlineData(14, "flying", "magicLevel", 4)]
    [InlineData(24, "self", "life", 1500)]
    [InlineData(31, "self", "reflectionRate", 0.5f)]
    [InlineData(36, "self", "combatAttackInterval", 1)]
    [InlineData(38, "self", "combatAttack", 140)]
    [InlineData(1, "friend", "combatAttack", 140)]
    [InlineData(21, "friend", "combatAttackInterval", 1.0714285f)]
    [InlineData(27, "friend", "combatAttack", 125)]
    public void A_skill_modifies_the_stats_of_its_user_or_an_ally(int skill, string target, string name, float value)
    {
        using var field = new FakeBattle();
        var (cat, friend, _) = SimulateStrike(field, skill, out var flying);
        // Bonuses for the flight may be gone after landing, so they are read from the copy taken
        // in the air. The other two targets are read after the landing.
        var status = target switch { "flying" => flying, "self" => cat.Status, _ => friend.Status };
        // The fields differ in type, so the value is converted to float before comparing. The
        // lookup goes by name, and renaming a field breaks the test at run time only.
        Assert.Equal(value, Convert.ToSingle(typeof(PartyStatus).GetField(name)!.GetValue(status)));
    }

    /// <summary>
    /// The ally starts at 500 life, so 500 in a row means that the skill does not heal it.
    /// </summary>
    [Theory]
    [InlineData(2, 750, "")]
    [InlineData(3, 580, "")]
    [InlineData(9, 700, "")]
    [InlineData(26, 800, "")]
    [InlineData(7, 500, "poison 0.02")]
    [InlineData(13, 500, "frozen 2")]
    [InlineData(15, 500, "frozen 2")]
    [InlineData(38, 500, "poison 0.03")]
    public void A_skill_heals_an_ally_or_inflicts_a_status_on_an_enemy(int skill, int friendLife, string foeEvents)
    {
        using var field = new FakeBattle();
        var (_, friend, foe) = SimulateStrike(field, skill, out _);
        field.Run(1.1);
        // Calls that merely show a visual effect are left out. Each expected text holds a single
        // event, so a second poison hit within the 1.1 would fail.
        Assert.Equal(
            (friendLife, foeEvents),
            (friend.Life, string.Join(' ', foe.Calls.Where(line => !line.StartsWith("shown", StringComparison.Ordinal)))));
        // Only skill 26 cures the ally's status effect.
        Assert.Equal(skill != 26, friend.Effects.StatusEffects.Any(effect => effect.Form!.id == 201));
    }

    [Fact]
    public void A_summoning_skill_spawns_its_units_after_the_strike()
    {
        using var field = new FakeBattle();
        SimulateStrike(field, skill: 12, out _);
        Assert.Equal([(12, 15, new(-0.8f, 0)), (12, 15, new(0.8f, 0))], field.CreatedParties);
    }

    /// <summary>
    /// Simulates a strike with the skill: the unit touches an ally that has half its life and a harmful effect, hits an enemy and
    /// lands.
    /// </summary>
    private static (FakeUnit Cat, FakeUnit Friend, FakeUnit Foe) SimulateStrike(FakeBattle field, int skill, out UnitStatus flying)
    {
        var (cat, friend, foe) = (field.Add(CharacterType.Party), field.Add(CharacterType.Party), field.Add(CharacterType.Enemy));
        foreach (var unit in field.Units)
        {
            (unit.Base.combatAttack, unit.Base.strikeAttack, unit.Base.combatAttackInterval) = (100, 100, 1.5f);
            (unit.Base.strikeVelocity, unit.Base.magicLevel) = (10, 1);
            // Rebuilding carries the edited base values into the status before any effect is
            // applied.
            unit.Rebuild();
        }
        friend.IncreaseLife(-500);
        // This is the harmful effect that a curing skill has to remove.
        friend.AddStatusEffects(
            null, [Asset.Load<StatusEffectForm>(201)], 0, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.FinishedStrike);

        var form = Asset.Load<SkillForm>(skill)!;
        cat.State = UnitStateType.Strike;
        // The use types need one entry per effect, hence the array length. Its entries keep the
        // enum's default value.
        cat.Effects.Add(null, form.Effects, form.Values, new StatusEffect.UseType[form.Effects.Length]);
        cat.CallOnStart();
        // A copy is needed because the landing below removes effects and rebuilds the status.
        flying = cat.Status.Clone();
        cat.CallOnStrikeFriend(friend);
        cat.CallOnStrikeAttacked(foe);
        // The state changes before the landing callback, so effects that run there see a unit that
        // is no longer striking.
        cat.State = UnitStateType.Combat;
        cat.CallOnFinishedStrike();
        // Effects that last until the landing go first, then one step runs, and the rebuild comes
        // last so that the status reflects the effects that remain.
        cat.Effects.Remove(UnitTiming.FinishedStrike);
        field.Step();
        cat.Rebuild();
        return (cat, friend, foe);
    }
}
