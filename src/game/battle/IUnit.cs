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
/// A unit in the field, as its effects, actions and shots see it. All players of a room have every unit; one of them leads it, and what
/// is done to it there reaches the others.
/// </summary>
public interface IUnit : IMortal
{
    GameObject Object { get; }
    CharacterType Type { get; }
    UnitSpecForm? Form { get; }

    /// <summary>The base status with the unit's effects.</summary>
    UnitStatus Status { get; }
    UnitStateType State { get; }
    BossRank BossRank { get; }
    bool IsDefenseLine { get; }

    /// <summary>Whether this game leads the unit.</summary>
    bool IsMine { get; }

    /// <summary>10000 and the id of its form for a cat, 20000 and the id for an enemy, 0 for the ship.</summary>
    int ClassificationId { get; }

    int Life { get; }

    /// <summary>The share of its life that the unit has left.</summary>
    float LifeRate { get; }

    /// <summary>The moment of the battle clock at which the unit came.</summary>
    float CreateTime { get; }
    UnitControllerBase Controller { get; }

    /// <summary>The speed of the unit's body.</summary>
    Vector2 Velocity { get; set; }

    /// <summary>The unit's effects in the order in which it got them.</summary>
    IEnumerable<StatusEffect> StatusEffects { get; }

    Routine Start(IEnumerator<Wait> routine);

    /// <summary>Turns to the side of the point, unless the unit always faces the same way.</summary>
    void LookAt(Vector3 target);

    /// <summary>Shows another element than the unit's own beside its life.</summary>
    void OverrideElement(ElementType element);
    IReadOnlyList<IUnit> FindCombatTargets(TargetType type);

    /// <param name="attacher">None for the unit itself.</param>
    /// <param name="value">The strength that each of the effects gets.</param>
    void AddStatusEffects(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects, float value, StatusEffect.UseType useType, StatusEffectForm.CallOnMethod callOnMethod);
    void RemoveStatusEffect(StatusEffect effect);

    /// <summary>Takes off all effects of the form.</summary>
    void RemoveStatusEffect(StatusEffectForm form);

    /// <summary>The effects live through the end of a strike.</summary>
    void CallOnFinishedStrike();

    /// <summary>The effects live through the touch of a friend in flight.</summary>
    void CallOnStrikeFriend(IUnit friend);

    /// <summary>Changes the life; less than 0 takes some.</summary>
    void IncreaseLife(int value);

    /// <summary>The unit does nothing for that many seconds of the battle clock.</summary>
    void Freeze(float duration);

    /// <param name="damage">Up to 1 a share of the whole life, above it points.</param>
    void DamageByPoison(float damage, GameObjectContainer effect);
    void DamageByReflection(float value);

    /// <summary>Shows a number at the unit; one below 0 as a heal.</summary>
    /// <param name="damageRate">How many times its strength the hit did, which colours the number.</param>
    void CreateDamageLabel(int value, float damageRate);

    /// <summary>Shows something at the unit to all players.</summary>
    /// <param name="duration">Seconds; 0 until it is destroyed.</param>
    /// <returns>Its id; empty when there is no such template.</returns>
    string CreateParticle(GameObjectContainer template, bool isChild, float duration);
    void DestroyParticle(string guid);
}
