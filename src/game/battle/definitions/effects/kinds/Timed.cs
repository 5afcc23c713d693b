using Orvane.Assets;
using Orvane.Battles;
using static Orvane.UnitStatus;

namespace Orvane.StatusEffects;

/// <summary>An effect that runs a coroutine on its unit for as long as it is active.</summary>
public abstract class CoroutineEffect : StatusEffectForm
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnStart(myUnit, statusEffect);
        Begin(myUnit, statusEffect);
    }

    public sealed override void OnRestored(IUnit myUnit, StatusEffect statusEffect) => Begin(myUnit, statusEffect);

    public sealed override void OnFinished(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnFinished(myUnit, statusEffect);
        statusEffect.coroutine?.Stop();
    }

    protected abstract IEnumerator<Wait> Run(IUnit unit, StatusEffect statusEffect);

    private void Begin(IUnit unit, StatusEffect statusEffect)
    {
        statusEffect.coroutine?.Stop();
        statusEffect.coroutine = unit.Start(Run(unit, statusEffect));
    }
}

/// <summary>Deals damage at intervals. Does nothing to an immune unit.</summary>
public sealed class Poison : CoroutineEffect
{
    /// <summary>Seconds by which each hit comes early, so that the last one is not lost to the end of the effect.</summary>
    private const float Lead = 0.05f;

    private readonly float _interval;
    private readonly GameObjectContainer _hitEffectPrefab = new();

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        if (myUnit.Status.poisonRate != 0)
            base.OnStart(myUnit, statusEffect);
    }

    protected override IEnumerator<Wait> Run(IUnit unit, StatusEffect statusEffect)
    {
        var next = IBattle.Instance.ElapsedTime - Lead;
        while (true)
        {
            next += _interval;
            yield return new WaitForBattleTime(next - IBattle.Instance.ElapsedTime);
            // The unit may have become immune meanwhile, or have been recreated from a saved battle.
            if (unit.IsMine && unit.Status.poisonRate != 0)
                unit.DamageByPoison(statusEffect.value, _hitEffectPrefab);
        }
    }
}

/// <summary>Heals its targets at intervals, or once if the interval is 0.</summary>
public sealed class HealInterval : CoroutineEffect
{
    private readonly float _interval;
    private readonly TargetType _targetType;
    private readonly GameObjectContainer _hitEffectPrefab = new();

    protected override IEnumerator<Wait> Run(IUnit unit, StatusEffect statusEffect)
    {
        do
        {
            // Each client heals only the units it owns.
            foreach (var target in unit.FindCombatTargets(_targetType))
            {
                if (target.IsMine)
                    HealUtil.Heal(unit, target, statusEffect.value, _hitEffectPrefab);
            }
            yield return new WaitForBattleTime(_interval);
        }
        while (_interval > 0);
    }
}

/// <summary>Freezes the unit for the form's duration or, if that is 0, for as many seconds as the strength.</summary>
public sealed class Pause : StatusEffectForm
{
    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        if (myUnit.Status.HasBitOptions(BitOptions.AntiPause))
        {
            RemoveStatusEffect(myUnit, statusEffect);
            return;
        }
        myUnit.Freeze(duration > 0 ? duration : statusEffect.value);
        if (duration <= 0)
            myUnit.Start(End(myUnit, statusEffect));
        base.OnStart(myUnit, statusEffect);
    }

    private static IEnumerator<Wait> End(IUnit unit, StatusEffect statusEffect)
    {
        yield return new WaitForBattleTime(statusEffect.value);
        RemoveStatusEffect(unit, statusEffect);
    }
}

/// <summary>Cures the poison of units the cat touches in flight.</summary>
public sealed class CurePoison : TouchEffect
{
    private readonly GameObjectContainer _hitEffectPrefab = new();

    protected override void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect) =>
        CurePoisonUtil.Cure(myUnit, struckUnit, _hitEffectPrefab);
}

/// <summary>Ends all effects of a kind, then itself.</summary>
public sealed class RemoveStatusEffect : StatusEffectForm
{
    /// <summary>Class name of the kind, such as "Poison".</summary>
    private readonly string _program = "";

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        FinishStatusEffects(myUnit, _program);
        statusEffect.Finish(myUnit);
    }
}

/// <summary>Slows down the cats that fly at the enemy.</summary>
public sealed class HasBarrier : StatusEffectForm
{
    private readonly GameObjectContainer _barrierEffect = new("BarrierEffect.prefab");

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnStart(myUnit, statusEffect);
        if (myUnit is not IEnemyUnit enemy || enemy.CreateBarrier(enemy.Enemy.SpecForm.barrierRadius) is not { } barrier)
            return;
        if (_barrierEffect.Asset?.Instantiate(barrier) is { } effect)
            effect.Position = enemy.Controller.PivotPosition;
    }
}
