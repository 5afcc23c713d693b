using Orvane.Assets;
using Orvane.Battles;
using static Orvane.Growth;
using static Orvane.UnitStatus;

namespace Orvane.StatusEffects;

// For every unit.

public sealed class EnhanceAttackTriggerRange() : StatusModifier<UnitStatus>((status, v) =>
{
    status.attackTriggerRange *= v;
    status.areaBlastRange *= v;
});

public sealed class EnhanceCombatAttack()
    : StatusModifier<UnitStatus>((status, v) => status.combatAttack = RoundUp(status.combatAttack * v));

/// <summary>Like <see cref="EnhanceCombatAttack"/>, for a unit that is low on life.</summary>
public sealed class EnhanceDying() : StatusModifier<UnitStatus>((status, v) => status.combatAttack = RoundUp(status.combatAttack * v));

public sealed class EnhanceCombatAttackInterval() : StatusModifier<UnitStatus>((status, v) => status.combatAttackInterval *= v);

public sealed class EnhanceCombatAttackSpeed() : StatusModifier<UnitStatus>((status, v) => status.combatAttackInterval /= v);

public sealed class EnhanceCombatVelocity() : StatusModifier<UnitStatus>((status, v) => status.combatVelocity *= v);

public sealed class EnhanceLife() : StatusModifier<UnitStatus>((status, v) => status.life = RoundUp(status.life * v));

public sealed class EnhanceMagicPower() : StatusModifier<UnitStatus>((status, v) => status.magicPower = RoundUp(status.magicPower * v));

public sealed class EnhanceSwapCombatMagic() : StatusModifier<UnitStatus>((status, _) =>
    (status.combatAttack, status.magicPower) = (status.magicPower, status.combatAttack));

public sealed class ReflectDamage() : StatusModifier<UnitStatus>((status, v) => status.reflectionRate = v);

public sealed class AbsorbDamage() : StatusModifier<UnitStatus>((status, v) => status.absorbRate = v)
{
    public readonly GameObjectContainer healEffect = new("HealEffect.prefab");
}

public sealed class OverrideElement : StatusEffectForm
{
    private readonly ElementType _element;

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnStart(myUnit, statusEffect);
        if (_element == myUnit.Status.elementType)
            RemoveStatusEffect(myUnit, statusEffect);
        else
            myUnit.OverrideElement(_element);
    }

    public override void OnFinished(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnFinished(myUnit, statusEffect);
        myUnit.OverrideElement(myUnit.Status.elementType);
    }

    protected override void DoModify(UnitStatus target, float value) => target.elementType = _element;
}

// For cats.

public sealed class EnhanceCost() : StatusModifier<PartyStatus>((status, v) => status.cost = RoundUp(status.cost * v));

public sealed class EnhanceMagicLevel() : StatusModifier<PartyStatus>((status, v) => status.magicLevel += (int)v);

public sealed class EnhanceSkillChargeTurnCount() : StatusModifier<PartyStatus>((status, v) =>
    status.skillChargeTurnCount = Math.Max(0, status.skillChargeTurnCount - (int)v));

public sealed class EnhanceSpawnInterval()
    : StatusModifier<PartyStatus>((status, v) => status.spawnInterval = RoundUp(status.spawnInterval * v));

public sealed class EnhanceStrikeAttack()
    : StatusModifier<PartyStatus>((status, v) => status.strikeAttack = RoundUp(status.strikeAttack * v));

public sealed class EnhanceStrikeVelocity() : StatusModifier<PartyStatus>((status, v) =>
{
    status.strikeVelocity *= v;
    status.strikeMoveLength *= v;
})
{
    /// <summary>A cat already in flight speeds up at once.</summary>
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnStart(myUnit, statusEffect);
        if (myUnit.State == UnitStateType.Strike)
            myUnit.Velocity *= statusEffect.value;
    }
}

public sealed class Escape() : StatusModifier<PartyStatus>((status, v) => status.escapeVelocity = v);

public sealed class KnockbackAttack() : StatusModifier<PartyStatus>((status, v) => status.knockbackAttack = v);

public sealed class MultiStrikeAttack() : StatusModifier<PartyStatus>((status, v) => status.multiStrikeAttackCount *= (int)v);

public sealed class StrikeHoming() : StatusModifier<PartyStatus>((status, v) =>
{
    status.strikeMovement = StrikeMovementType.Homing;
    status.strikeHomingAngularVelocity = v;
});

/// <summary>The first strike relaunches the cat at full speed.</summary>
public sealed class DoubleAccel : StatusEffectForm
{
    /// <summary>The particle is not shown until the first strike.</summary>
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect) { }

    public override void OnStrikeAttacked(IUnit myUnit, IUnit otherUnit, StatusEffect statusEffect) =>
        statusEffect.CreateStartingEffect(myUnit, startingEffect);

    protected override void DoModify(UnitStatus target, float value)
    {
        target.SetBitOptions(BitOptions.SecondStrikeVelocity, true);
        if (target is PartyStatus party)
            party.secondStrikeVelocity = party.strikeVelocity;
    }
}

/// <summary>The cat clings to the first enemy that it strikes.</summary>
public sealed class AdsorbableStrikeAttack() : StatusModifier<PartyStatus>((status, _) => Cling(status))
{
    internal static void Cling(PartyStatus status)
    {
        status.SetBitOptions(BitOptions.SecondStrikeVelocity, true);
        status.secondStrikeVelocity = 0;
    }
}

/// <summary>The cat clings to the first enemy it strikes and opens with a special attack.</summary>
public sealed class SpecialCombat : StatusEffectForm
{
    private readonly float[] _specialCombatAttackRates = [];
    private readonly StatusEffectContainers _effects = new();
    private readonly float[] _effectValues = [];

    protected override void DoModify(UnitStatus target, float value)
    {
        if (target is not PartyStatus party)
            return;
        party.specialCombatState = SpecialCombatState.Ready;
        party.specialCombatAttackRates = _specialCombatAttackRates;
        party.specialCombatEffects = _effects;
        party.specialCombatEffectValues = _effectValues;
        AdsorbableStrikeAttack.Cling(party);
    }
}

/// <summary>The cat's combat attacks apply effects to their targets.</summary>
public sealed class CombatAttacher : StatusEffectForm
{
    private readonly StatusEffectContainers _effects = new();

    protected override void DoModify(UnitStatus target, float value)
    {
        if (target is not PartyStatus party)
            return;
        party.combatEffects = _effects;
        party.combatEffectValue = value;
    }
}
