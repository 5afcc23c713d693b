/*
 * Adds consequences to strikes. The launchers receive touches through TouchEffect.OnTouched, scale
 * a power chosen by the subclass and fire shots. StrikeAttackDamage and StrikeMagicDamage override
 * OnStrikeAttacked directly, so they have no side setting, and leave the damage to the enemy.
 * ExecuteActionPattern works from the struck side: it registers a callback on the enemy when it
 * starts and takes it off when it finishes.
 */
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.StatusEffects;

/// <summary>Fires shots when the cat touches a unit in flight.</summary>
public abstract class StrikeLauncher : TouchEffect
{
    private readonly ShotLauncherContainers _launchers = new();

    /// <summary>Whether touching the same unit again fires again.</summary>
    private readonly bool _multipleStrike;

    public ShotLauncherForm?[] Launchers => _launchers.Forms;

    protected abstract BoostProperties Property { get; }

    /// <summary>The base power, which the effect's strength multiplies.</summary>
    protected abstract int PowerOf(UnitStatus status);

    protected sealed override void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect)
    {
        // HashSet.Add returns false for a unit already recorded, which blocks the second volley.
        // With _multipleStrike on, the set is never consulted. A power of 200 at strength 1.5
        // fires at 300.
        if (myUnit is IPartyUnit party && (_multipleStrike || GetStrikedUnits(statusEffect).Add(struckUnit)))
            party.LaunchShots(Launchers, PowerOf(myUnit.Status) * statusEffect.value, Property);
    }

    /// <summary>
    /// Kept on the StatusEffect, so two effects of one form count their touches separately. The
    /// cast requires that genericData holds nothing else for these effects.
    /// </summary>
    private static HashSet<IUnit> GetStrikedUnits(StatusEffect effect) => (HashSet<IUnit>)(effect.genericData ??= new HashSet<IUnit>());
}

public sealed class StrikeCombatDamageLauncher : StrikeLauncher
{
    protected override BoostProperties Property => BoostProperties.Combat;

    protected override int PowerOf(UnitStatus status) => status.combatAttack;
}

public sealed class StrikeMagicDamageLauncher : StrikeLauncher
{
    protected override BoostProperties Property => BoostProperties.Magic;

    protected override int PowerOf(UnitStatus status) => status.magicPower;
}

/// <summary>A strike also deals the damage of a combat attack.</summary>
public sealed class StrikeAttackDamage : StatusEffectForm
{
    private readonly GameObjectContainer _hitEffect = new();

    public override void OnStrikeAttacked(IUnit myUnit, IUnit otherUnit, StatusEffect statusEffect) =>
        (otherUnit as IEnemyUnit)?.ExecuteExtraDamageByStrikeAttack(myUnit, _hitEffect);
}

/// <summary>A strike also deals the cat's magic damage.</summary>
public sealed class StrikeMagicDamage : StatusEffectForm
{
    private readonly GameObjectContainer _hitEffect = new();

    public override void OnStrikeAttacked(IUnit myUnit, IUnit otherUnit, StatusEffect statusEffect) =>
        (otherUnit as IEnemyUnit)?.ExecuteExtraDamageByStrikeMagic(myUnit, _hitEffect);
}

/// <summary>The enemy counters with one of its own actions when struck.</summary>
public sealed class ExecuteActionPattern : StatusEffectForm
{
    private readonly Type _type;
    private readonly ActionPatternContainer _actionPattern = new();

    private enum Type
    {
        /// <summary>
        /// Zero is the enum's default, so a form that leaves _type unset reacts to strikes.
        /// </summary>
        Striked = 0,
    }

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        if (_type == Type.Striked)
            (myUnit as IEnemyUnit)?.OnStriked.Add(Execute);
        base.OnStart(myUnit, statusEffect);
    }

    public override void OnFinished(IUnit myUnit, StatusEffect statusEffect)
    {
        (myUnit as IEnemyUnit)?.OnStriked.Remove(Execute);
        base.OnFinished(myUnit, statusEffect);
    }

    private void Execute(IUnit unit)
    {
        // The argument must be the enemy that acts, not the cat that struck it.
        var enemy = (IEnemyUnit)unit;
        // Matches by form id among the currently valid actions; the first match runs, and without
        // one the enemy does not counter.
        if (enemy.ValidActionPatterns.FirstOrDefault(pattern => pattern.Form.id == _actionPattern.Id) is { } pattern)
            enemy.ExecuteActionPattern(pattern);
    }
}
