using System.Numerics;
using Orvane.Assets;

namespace Orvane.Battles;

public enum CharacterType
{
    Party = 0,
    Enemy = 1,
}

public enum UnitStateType
{
    /// <summary>In flight after the launch.</summary>
    Strike = 0,
    Combat = 1,
}

/// <summary>
/// A unit in the field, as seen by its effects, actions and shots. Every client in a room has a copy of each unit; one client owns it
/// and replicates its changes to the others.
/// </summary>
public interface IUnit : IDestroyable
{
    GameObject Object { get; }
    CharacterType Type { get; }
    UnitSpecForm? Form { get; }

    /// <summary>The base status with the unit's effects applied.</summary>
    UnitStatus Status { get; }
    UnitStateType State { get; }
    BossRank BossRank { get; }
    bool IsDefenseLine { get; }

    /// <summary>Whether this client owns the unit.</summary>
    bool IsMine { get; }

    /// <summary>10000 + form id for a cat, 20000 + form id for an enemy, 0 for the ship.</summary>
    int ClassificationId { get; }

    int Life { get; }

    /// <summary>Remaining life as a fraction of total life.</summary>
    float LifeRate { get; }

    /// <summary>The battle-clock time at which the unit was created.</summary>
    float CreateTime { get; }
    UnitControllerBase Controller { get; }

    Vector2 Velocity { get; set; }

    /// <summary>The unit's effects, oldest first.</summary>
    IEnumerable<StatusEffect> StatusEffects { get; }

    Routine Start(IEnumerator<Wait> routine);

    /// <summary>Faces the target, unless the unit never flips.</summary>
    void LookAt(Vector3 target);

    /// <summary>Changes the element icon shown on the life gauge.</summary>
    void OverrideElement(ElementType element);
    IReadOnlyList<IUnit> FindCombatTargets(TargetType type);

    /// <param name="attacher">The unit that applies the effects, or null for this unit.</param>
    /// <param name="value">The strength of each effect.</param>
    void AddStatusEffects(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects, float value,
        StatusEffect.UseType useType, StatusEffectForm.CallOnMethod callOnMethod);
    void RemoveStatusEffect(StatusEffect effect);

    /// <summary>Removes all effects of the given form.</summary>
    void RemoveStatusEffect(StatusEffectForm form);

    /// <summary>Notifies the unit's effects that its flight has ended.</summary>
    void CallOnFinishedStrike();

    /// <summary>Notifies the unit's effects that it has touched a friend in flight.</summary>
    void CallOnStrikeFriend(IUnit friend);

    /// <summary>Heals the unit, or damages it if the value is negative.</summary>
    void IncreaseLife(int value);

    /// <summary>Stops the unit from acting for the given battle-clock seconds.</summary>
    void Freeze(float duration);

    /// <param name="damage">A fraction of total life if at most 1, otherwise life points.</param>
    void DamageByPoison(float damage, GameObjectContainer effect);
    void DamageByReflection(float value);

    /// <summary>Shows a damage number on the unit; a negative value is shown as a heal.</summary>
    /// <param name="damageRate">The hit's damage multiplier, which selects the number's colour.</param>
    void CreateDamageLabel(int value, float damageRate);

    /// <summary>Shows an effect on the unit on every client.</summary>
    /// <param name="duration">Seconds, or 0 to keep it until it is destroyed.</param>
    /// <returns>The effect's id, or an empty string if the template does not exist.</returns>
    string CreateParticle(GameObjectContainer template, bool isChild, float duration);
    void DestroyParticle(string guid);
}
