namespace Orvane.StatusEffects;

// A killer multiplies what the unit does to some others, a shield what they do to it.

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

/// <summary>Takes a share off the damage by one element or by all of them; who resists everything whole can't be poisoned either.</summary>
public sealed class ResistElement : StatusEffectForm
{
    private readonly ElementType _element;
    private readonly bool _allElement;

    protected override void DoModify(UnitStatus target, float value)
    {
        var element = _allElement ? BoostProperties.None : Extend.ConvertToAttackProperies(_element);
        target.Boosts.Defense.MultiplyAttacks(element, 1 - value);
        target.Boosts.Defense.Multiply(element | BoostProperties.Bom, 1 - value);
        if (_allElement && value == 1)
            target.poisonRate = 0;
    }
}
