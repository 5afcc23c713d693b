using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>
/// Something that is put on a unit for a while: it changes the unit's status or reacts to what the unit does. The kinds derive from it.
/// </summary>
/// <remarks>
/// A kind changes a fresh copy of the unit's base status each time; nothing adds up over time. Its hooks see the status with the
/// effects before it, not yet with its own change.
/// </remarks>
public abstract class StatusEffectForm : Form
{
    /// <summary>What <see cref="fixedValue"/> is while the record says nothing.</summary>
    private const float Unset = float.MinValue;

    public readonly StatusEffectType statusEffectType;
    public readonly UnitTiming startTiming;

    /// <summary>The effect goes at the first moment that is not before this one.</summary>
    public readonly UnitTiming endTiming = UnitTiming.None;

    /// <summary>Seconds of the battle clock; 0 for no limit.</summary>
    public readonly float duration;

    /// <summary>What is seen on the unit while the effect lasts.</summary>
    public readonly GameObjectContainer startingEffect = new();

    public readonly OverlapAuthority overlapAuthority;

    /// <summary>Whether units of different kinds may each put the effect on the same unit.</summary>
    public readonly bool isPermitOthers;

    /// <summary>A strength that replaces the given one where the effect changes a status.</summary>
    public readonly float fixedValue = Unset;

    /// <summary>What happens when a unit gets the same effect again.</summary>
    public enum OverlapAuthority
    {
        /// <summary>As <see cref="Override"/> for an effect with a duration, else as <see cref="Forbidden"/>.</summary>
        OverrideIfDuration = 0,
        Forbidden = 1,

        /// <summary>The effect that is there begins anew with the new strength.</summary>
        Override = 2,
        PermitAll = 3,
    }

    /// <summary>Which moment a unit lives through right after it got an effect.</summary>
    public enum CallOnMethod
    {
        None = 0,
        Start = 1,
        FinishedStrike = 2,

        /// <summary><see cref="Start"/> in flight, <see cref="FinishedStrike"/> in combat.</summary>
        Auto = 99,
    }

    public bool CanUseFixedValue => fixedValue != Unset;

    public float GetValue(float value) => CanUseFixedValue ? fixedValue : value;

    public void Modify(UnitStatus target, float value) => DoModify(target, GetValue(value));

    public virtual void OnAwake(IUnit myUnit, StatusEffect statusEffect) { }

    public virtual void OnStart(IUnit myUnit, StatusEffect statusEffect) => statusEffect.CreateStartingEffect(myUnit, startingEffect);

    public virtual void OnFinishedStrike(IUnit myUnit, StatusEffect statusEffect) { }

    public virtual void OnStrikeAttacked(IUnit myUnit, IUnit otherUnit, StatusEffect statusEffect) { }

    public virtual void OnStrikeFriend(IUnit myUnit, IUnit friendUnit, StatusEffect statusEffect) { }

    /// <summary>A cat in flight ran into the enemy that has the effect, started or not.</summary>
    public virtual void OnStrikedParty(IUnit enemy, IUnit unit, StatusEffect statusEffect) { }

    /// <summary>A saved battle goes on: what the effect had under way on its unit must begin again.</summary>
    public virtual void OnRestored(IUnit myUnit, StatusEffect statusEffect) { }

    public virtual void OnFinished(IUnit myUnit, StatusEffect statusEffect) => statusEffect.DestroyStartingEffect(myUnit);

    /// <summary>Changes the status by the given strength.</summary>
    protected virtual void DoModify(UnitStatus target, float value) { }

    /// <summary>Puts effects on a unit; on the own one a frame later, because its effects are being walked through.</summary>
    protected static void AddStatusEffects(
        IUnit myUnit, IUnit target, IReadOnlyList<StatusEffectForm?> effects, float value, StatusEffect.UseType useType)
    {
        AfterWalk(myUnit, target, () => target.AddStatusEffects(myUnit, effects, value, useType, CallOnMethod.FinishedStrike));
    }

    /// <summary>Takes one effect off the unit, a frame later.</summary>
    protected internal static void RemoveStatusEffect(IUnit myUnit, StatusEffect statusEffect) =>
        RemoveStatusEffect(myUnit, myUnit, statusEffect);

    /// <summary>Takes all effects of the form off the unit, a frame later.</summary>
    protected static void RemoveStatusEffect(IUnit myUnit, StatusEffectForm form) => RemoveStatusEffect(myUnit, myUnit, form);

    /// <inheritdoc cref="AddStatusEffects"/>
    protected static void RemoveStatusEffect(IUnit myUnit, IUnit target, StatusEffect statusEffect) =>
        AfterWalk(myUnit, target, () => target.RemoveStatusEffect(statusEffect));

    /// <inheritdoc cref="AddStatusEffects"/>
    protected static void RemoveStatusEffect(IUnit myUnit, IUnit target, StatusEffectForm form) =>
        AfterWalk(myUnit, target, () => target.RemoveStatusEffect(form));

    /// <summary>Takes off, a frame later, what the unit has of a kind ("Poison").</summary>
    protected static void RemoveStatusEffects(IUnit unit, string programName)
    {
        foreach (var effect in OfKind(unit, programName))
            RemoveStatusEffect(unit, effect.Form!);
    }

    /// <summary>Ends what the unit has of a kind ("Poison").</summary>
    protected static void FinishStatusEffects(IUnit unit, string programName)
    {
        foreach (var effect in OfKind(unit, programName))
            effect.Finish(unit);
    }

    private static StatusEffect[] OfKind(IUnit unit, string programName) =>
        [.. unit.StatusEffects.Where(effect => effect.Form?.GetType().Name == programName)];

    private static void AfterWalk(IUnit myUnit, IUnit target, Action action)
    {
        if (target == myUnit)
            target.Start(Later(action));
        else
            action();
    }

    private static IEnumerator<Wait> Later(Action action)
    {
        yield return Wait.Frame;
        action();
    }
}
