using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.StatusEffects;

// Hooks that run on every client attach only on the owner's, because each attachment is sent to all.

/// <summary>Applies effects to its targets when it starts, and again to its own unit when it ends.</summary>
public sealed class StartAttacher : StatusEffectForm
{
    private readonly TargetType _targetType;
    private readonly StatusEffectContainers _effects = new();

    public override void OnStart(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnStart(myUnit, statusEffect);
        if (!myUnit.IsMine)
            return;
        foreach (var target in myUnit.FindCombatTargets(_targetType))
            AddStatusEffects(myUnit, target, _effects.Forms, statusEffect.value, statusEffect.useType);
    }

    public override void OnFinished(IUnit myUnit, StatusEffect statusEffect)
    {
        base.OnFinished(myUnit, statusEffect);
        if (myUnit.IsMine && myUnit.FindCombatTargets(_targetType).Contains(myUnit))
            AddStatusEffects(myUnit, myUnit, _effects.Forms, statusEffect.value, statusEffect.useType);
    }
}

/// <summary>Applies effects to its targets when the cat lands.</summary>
public sealed class FinishedStrikeAttacher : StatusEffectForm
{
    private readonly TargetType _targetType;
    private readonly StatusEffectContainers _effects = new();

    public override void OnFinishedStrike(IUnit myUnit, StatusEffect statusEffect)
    {
        if (!myUnit.IsMine)
            return;
        foreach (var target in myUnit.FindCombatTargets(_targetType))
            AddStatusEffects(myUnit, target, _effects.Forms, statusEffect.value, statusEffect.useType);
    }
}

/// <summary>Applies effects to the units the cat touches in flight. On an enemy, applies them to the cats that hit it.</summary>
public class StrikeAttacher : TouchEffect
{
    protected readonly StatusEffectContainers _effects = new();

    public sealed override void OnStrikedParty(IUnit enemy, IUnit unit, StatusEffect statusEffect)
    {
        if (unit.IsMine)
            AddStatusEffects(enemy, unit, _effects.Forms, statusEffect.value, statusEffect.useType);
    }

    protected override void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect) =>
        AddStatusEffects(myUnit, struckUnit, _effects.Forms, statusEffect.value, statusEffect.useType);
}

/// <summary>Applies one effect to the cat itself, indexed by the touched unit's element: Fire first, Dark last.</summary>
public sealed class StrikeAttacherByElement : StrikeAttacher
{
    protected override void OnTouched(IUnit myUnit, IUnit struckUnit, StatusEffect statusEffect)
    {
        var index = (int)struckUnit.Status.elementType - 1;
        if (_effects.Forms.ElementAtOrDefault(index) is { } effect)
            AddStatusEffects(myUnit, myUnit, [effect], statusEffect.value, statusEffect.useType);
    }
}

/// <summary>Heals the friends that the cat touches in flight.</summary>
public sealed class HealHittingUnit : StatusEffectForm
{
    private readonly GameObjectContainer _hitEffectPrefab = new();

    public override void OnStrikeFriend(IUnit myUnit, IUnit friendUnit, StatusEffect statusEffect) =>
        HealUtil.Heal(myUnit, friendUnit, statusEffect.value, _hitEffectPrefab);
}

/// <summary>Summons other cats when this one lands.</summary>
public sealed class InvocateParty : StatusEffectForm
{
    // Parallel lists, one entry per summoned cat.
    private readonly PartyContainers _parties = new();
    private readonly int[] _evolvedCounts = [];
    private readonly int[] _levels = [];

    /// <summary>Offsets from the summoner.</summary>
    private readonly Vector2[] _spawnPositions = [];

    public override void OnFinishedStrike(IUnit myUnit, StatusEffect statusEffect)
    {
        if (!myUnit.IsMine)
            return;
        var pivot = myUnit.Controller.PivotPosition;
        for (var i = 0; i < _parties.Count; i++)
        {
            if (_parties.Forms[i] is not { } party)
                continue;
            var position = pivot.AsVector2() + _spawnPositions.ElementAtOrDefault(i);
            var level = i < _levels.Length ? _levels[i] : Consts.MinLevel;
            IBattle.Instance.CreateParty(party, _evolvedCounts.ElementAtOrDefault(i), level, position);
        }
    }
}
