/*
 * Turns a status effect's strength into multipliers on a unit's Boosts. Killers write to Offense
 * and shields to Defense, and both pass the strength on unchanged, so a shield of 0.8 multiplies
 * by 0.8. ResistElement counts the other way: its strength is the share taken off, so it passes 1
 * - value. Boss rank and size go through MultiplyAttacks, tribes through Multiply with an int key.
 */
namespace Orvane.StatusEffects;

// A killer multiplies the damage dealt to certain units, a shield the damage taken from them.

public sealed class BossRankKiller : StatusEffectForm
{
    private readonly BoostProperties _bossRank;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Offense.MultiplyAttacks(_bossRank, value);
}

public sealed class BossRankShield : StatusEffectForm
{
    private readonly BoostProperties _bossRank;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Defense.MultiplyAttacks(_bossRank, value);
}

public sealed class SizeKiller : StatusEffectForm
{
    private readonly BoostProperties _size;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Offense.MultiplyAttacks(_size, value);
}

public sealed class SizeShield : StatusEffectForm
{
    private readonly BoostProperties _size;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Defense.MultiplyAttacks(_size, value);
}

public sealed class TribalKiller : StatusEffectForm
{
    private readonly int _tribalType;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Offense.Multiply(_tribalType, value);
}

public sealed class TribalShield : StatusEffectForm
{
    private readonly int _tribalType;

    protected override void DoModify(UnitStatus target, float value) => target.Boosts.Defense.Multiply(_tribalType, value);
}

/// <summary>Reduces damage from one element or all of them. Full resistance to all elements also gives immunity to poison.</summary>
public sealed class ResistElement : StatusEffectForm
{
    private readonly ElementType _element;
    private readonly bool _allElement;

    protected override void DoModify(UnitStatus target, float value)
    {
        var element = _allElement ? BoostProperties.None : Extend.ConvertToAttackProperies(_element);
        // A strength of 0.25 gives the factor 0.75, and a strength of 1 gives 0.
        target.Boosts.Defense.MultiplyAttacks(element, 1 - value);
        target.Boosts.Defense.Multiply(element | BoostProperties.Bom, 1 - value);
        // Needs a strength of exactly 1; 0.99 leaves poisonRate as it was. Poison tests for a rate
        // of 0 both when it starts and before each hit.
        if (_allElement && value == 1)
            target.poisonRate = 0;
    }
}
