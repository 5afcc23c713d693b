using Orvane.Battles;
using static Orvane.UnitStatus;

namespace Orvane.StatusEffects;

public sealed class Indomitable() : Option(BitOptions.Indomitable);

public sealed class AntiBarrier() : Option(BitOptions.AntiBarrier);

public sealed class HasAntiMagnet() : Option(BitOptions.AntiMagnet);

public sealed class AntiBlow() : Option(BitOptions.AntiBlow);

public sealed class AntiKnockback() : Option(BitOptions.AntiKnockback);

public sealed class SuicideBombing() : Option(BitOptions.CombatAttackIsSuicideBombing);

public sealed class SuperArmor() : Option(BitOptions.SuperArmor);

public sealed class HyperArmor() : Option(BitOptions.HyperArmor);

public sealed class SeekTarget() : Option(BitOptions.SeekTarget);

public sealed class AntiHazardWall() : Option(BitOptions.AntiHazardWall);

public sealed class AceCombat() : Option(BitOptions.AceCombat);

public sealed class Chicken() : Option(BitOptions.Chicken);

public sealed class UnlimitedCollidedParty() : Option(BitOptions.UnlimitedCollidedParty);

public sealed class BossKiller() : Option(BitOptions.BossKiller)
{
    protected override void DoModify(UnitStatus target, float value)
    {
        base.DoModify(target, value);
        target.bossKillerRate = value;
    }
}

/// <summary>Prevents a magician from casting. On other units, and on immune ones, the effect removes itself.</summary>
public sealed class Silence() : Option(BitOptions.Silence)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        if (myUnit is IPartyUnit { UnitType: UnitType.Magician, RemainingShotCount: not 0 } && !IsProtected(myUnit.Status))
            base.OnStart(myUnit, statusEffect);
        else
            RemoveStatusEffect(myUnit, statusEffect);
    }

    protected override void DoModify(UnitStatus target, float value)
    {
        if (!IsProtected(target))
            base.DoModify(target, value);
    }

    private static bool IsProtected(UnitStatus status) => status.HasBitOptions(BitOptions.AntiSilence);
}

// An immunity also ends the existing effects it protects against.

public sealed class AntiPause() : Option(BitOptions.AntiPause)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect) => FinishStatusEffects(myUnit, nameof(Pause));
}

public sealed class AntiSilence() : Option(BitOptions.AntiSilence)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect) => FinishStatusEffects(myUnit, nameof(Silence));
}

/// <summary>Scales poison damage. Ends existing poison only if the unit is already immune.</summary>
public sealed class AntiPoison() : Change<UnitStatus>((status, v) => status.poisonRate = v)
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        if (myUnit.Status.poisonRate == 0)
            FinishStatusEffects(myUnit, nameof(Poison));
    }
}
