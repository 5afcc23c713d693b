using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>Defines a status effect, which modifies a unit's status or reacts to its actions. Each kind is a subclass.</summary>
/// <remarks>
/// Effects always modify a fresh copy of the unit's base status, so nothing accumulates. An effect's hooks see the changes of the
/// effects before it, but not its own.
/// </remarks>
public abstract class StatusEffectForm : Form
{
    /// <summary>The value of <see cref="fixedValue"/> when the record omits it.</summary>
    private const float Unset = float.MinValue;

    public readonly StatusEffectType statusEffectType;
    public readonly UnitTiming startTiming;

    /// <summary>The effect is removed at this timing or any later one.</summary>
    public readonly UnitTiming endTiming = UnitTiming.None;

    /// <summary>In seconds of battle time; 0 for no limit.</summary>
    public readonly float duration;

    /// <summary>Particle shown on the unit while the effect lasts.</summary>
    public readonly GameObjectContainer startingEffect = new();

    public readonly OverlapAuthority overlapAuthority;

    /// <summary>Whether units of different kinds may each apply the effect to the same unit.</summary>
    public readonly bool isPermitOthers;

    /// <summary>If set, replaces the applied strength when the effect modifies a status.</summary>
    public readonly float fixedValue = Unset;

    /// <summary>What happens when a unit gets the same effect again.</summary>
    public enum OverlapAuthority
    {
        /// <summary>As <see cref="Override"/> for an effect with a duration, else as <see cref="Forbidden"/>.</summary>
        OverrideIfDuration = 0,
        Forbidden = 1,

        /// <summary>The existing effect restarts with the new strength.</summary>
        Override = 2,
        PermitAll = 3,

        /// <summary>The existing effect lasts longer and takes the new strength, unless it is the stronger one.</summary>
        Strongest = 4,
    }

    /// <summary>The timing that is triggered on a unit right after it receives an effect.</summary>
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

    /// <summary>Called when a flying cat hits the enemy that has the effect, whether or not the effect has started.</summary>
    public virtual void OnStrikedParty(IUnit enemy, IUnit unit, StatusEffect statusEffect) { }

    /// <summary>Called when a saved battle resumes, so that the effect can restart its coroutines.</summary>
    public virtual void OnRestored(IUnit myUnit, StatusEffect statusEffect) { }

    public virtual void OnFinished(IUnit myUnit, StatusEffect statusEffect) => statusEffect.DestroyStartingEffect(myUnit);

    /// <summary>Changes the status by the given strength.</summary>
    protected virtual void DoModify(UnitStatus target, float value) { }

    /// <summary>
    /// Applies effects to a unit. For the effect's own unit this waits a frame, because its effect list is being iterated.
    /// </summary>
    protected static void AddStatusEffects(
        IUnit myUnit, IUnit target, IReadOnlyList<StatusEffectForm?> effects, float value, StatusEffect.UseType useType)
    {
        RunOrDeferIfSelf(myUnit, target, () => target.AddStatusEffects(myUnit, effects, value, useType, CallOnMethod.FinishedStrike));
    }

    /// <summary>Removes one effect from the unit in the next frame.</summary>
    protected internal static void RemoveStatusEffect(IUnit myUnit, StatusEffect statusEffect) =>
        RemoveStatusEffect(myUnit, myUnit, statusEffect);

    /// <summary>Removes all effects of the form from the unit in the next frame.</summary>
    protected static void RemoveStatusEffect(IUnit myUnit, StatusEffectForm form) => RemoveStatusEffect(myUnit, myUnit, form);

    /// <inheritdoc cref="AddStatusEffects"/>
    protected static void RemoveStatusEffect(IUnit myUnit, IUnit target, StatusEffect statusEffect) =>
        RunOrDeferIfSelf(myUnit, target, () => target.RemoveStatusEffect(statusEffect));

    /// <inheritdoc cref="AddStatusEffects"/>
    protected static void RemoveStatusEffect(IUnit myUnit, IUnit target, StatusEffectForm form) =>
        RunOrDeferIfSelf(myUnit, target, () => target.RemoveStatusEffect(form));

    /// <summary>Removes the unit's effects of a kind, such as "Poison", in the next frame.</summary>
    protected static void RemoveStatusEffects(IUnit unit, string programName)
    {
        foreach (var effect in OfKind(unit, programName))
            RemoveStatusEffect(unit, effect.Form!);
    }

    /// <summary>Ends the unit's effects of a kind, such as "Poison".</summary>
    protected static void FinishStatusEffects(IUnit unit, string programName)
    {
        foreach (var effect in OfKind(unit, programName))
            effect.Finish(unit);
    }

    private static StatusEffect[] OfKind(IUnit unit, string programName) =>
        [.. unit.StatusEffects.Where(effect => effect.Form?.GetType().Name == programName)];

    private static void RunOrDeferIfSelf(IUnit myUnit, IUnit target, Action action)
    {
        if (target == myUnit)
            target.Start(RunNextFrame(action));
        else
            action();
    }

    private static IEnumerator<Wait> RunNextFrame(Action action)
    {
        yield return Wait.Frame;
        action();
    }
}
