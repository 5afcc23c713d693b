/*
 * Switches on option flags in a unit's status and keeps immunities in step with the effects they
 * block. A plain option only names its flag, and OptionEffect.DoModify sets it. Silence tests the
 * AntiSilence flag before it takes hold, while AntiPause and AntiSilence end running effects from
 * OnStart. AntiPoison has no flag: it writes poisonRate, which Poison reads.
 */
using Orvane.Battles;
using static Orvane.UnitStatus;

namespace Orvane.StatusEffects;

public sealed class Indomitable() : OptionEffect(BitOptions.Indomitable);

public sealed class AntiBarrier() : OptionEffect(BitOptions.AntiBarrier);

public sealed class HasAntiMagnet() : OptionEffect(BitOptions.AntiMagnet);

public sealed class AntiBlow() : OptionEffect(BitOptions.AntiBlow);

public sealed class AntiKnockback() : OptionEffect(BitOptions.AntiKnockback);

public sealed class SuicideBombing() : OptionEffect(BitOptions.CombatAttackIsSuicideBombing);

public sealed class SuperArmor() : OptionEffect(BitOptions.SuperArmor);

public sealed class HyperArmor() : OptionEffect(BitOptions.HyperArmor);

public sealed class SeekTarget() : OptionEffect(BitOptions.SeekTarget);

public sealed class AntiHazardWall() : OptionEffect(BitOptions.AntiHazardWall);

public sealed class AceCombat() : OptionEffect(BitOptions.AceCombat);

public sealed class Chicken() : OptionEffect(BitOptions.Chicken);

public sealed class UnlimitedCollidedParty() : OptionEffect(BitOptions.UnlimitedCollidedParty);

public sealed class BossKiller() : OptionEffect(BitOptions.BossKiller)
{
    protected override void DoModify(UnitStatus target, float value)
    {
        // The base call sets the flag; the strength is stored separately below.
        base.DoModify(target, value);
        // Assigned, not multiplied, so with several such effects the one applied last decides the
        // rate.
        target.bossKillerRate = value;
    }
}

/// <summary>Prevents a magician from casting. On other units, and on immune ones, the effect removes itself.</summary>
public sealed class Silence() : OptionEffect(BitOptions.Silence)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        // A magician with no shots left is also refused, as there is nothing to block.
        if (myUnit is IPartyUnit { UnitType: UnitType.Magician, RemainingShotCount: not 0 } && !IsProtected(myUnit.Status))
            base.OnStart(myUnit, statusEffect);
        else
            RemoveStatusEffect(myUnit, statusEffect);
    }

    protected override void DoModify(UnitStatus target, float value)
    {
        // Tested again here because immunity can arrive after the effect has started.
        if (!IsProtected(target))
            base.DoModify(target, value);
    }

    private static bool IsProtected(UnitStatus status) => status.HasBitOptions(BitOptions.AntiSilence);
}

// An immunity also ends the existing effects it protects against.

public sealed class AntiPause() : OptionEffect(BitOptions.AntiPause)
{
    /// <summary>
    /// FinishStatusEffects finds effects by class name, so nameof keeps the link intact if Pause is
    /// renamed. Later pauses are turned away by Pause.OnStart, which reads the flag.
    /// </summary>
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect) => FinishStatusEffects(myUnit, nameof(Pause));
}

public sealed class AntiSilence() : OptionEffect(BitOptions.AntiSilence)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect) => FinishStatusEffects(myUnit, nameof(Silence));
}

/// <summary>Scales poison damage. Ends existing poison only if the unit is already immune.</summary>
public sealed class AntiPoison() : StatusModifier<UnitStatus>((status, v) => status.poisonRate = v)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        // Reads the unit's current rate, not this effect's strength. Poison left running deals no
        // hits while the rate is 0.
        if (myUnit.Status.poisonRate == 0)
            FinishStatusEffects(myUnit, nameof(Poison));
    }
}
