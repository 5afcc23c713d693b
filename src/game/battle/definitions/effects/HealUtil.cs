using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>Healing between units. A unit cannot heal the other side or the ship.</summary>
public static class HealUtil
{
    /// <param name="value">Up to 1, a fraction of maximum life; above 1, points.</param>
    /// <param name="effect">Particle shown on the healed unit, or null for the default.</param>
    public static void Heal(IUnit owner, IUnit target, float value, GameObjectContainer? effect = null) =>
        Heal(owner, target, Growth.RoundUp(value > 1 ? value : target.Status.life * value), effect);

    /// <param name="value">Points.</param>
    /// <inheritdoc cref="Heal(IUnit, IUnit, float, GameObjectContainer?)"/>
    public static void Heal(IUnit owner, IUnit target, int value, GameObjectContainer? effect = null)
    {
        if (owner.Type == target.Type && !target.IsDefenseLine)
            Heal(target, value, effect);
    }

    /// <summary>Heals the target regardless of its side, including the ship.</summary>
    /// <inheritdoc cref="Heal(IUnit, IUnit, int, GameObjectContainer?)"/>
    public static void Heal(IUnit target, int value, GameObjectContainer? effect = null)
    {
        var missing = Math.Max(0, target.Status.life - target.Life);
        var amount = Math.Clamp(value, 0, Math.Min(missing, Consts.MaxValue));
        if (amount > 0)
        {
            target.IncreaseLife(amount);
            target.CreateDamageLabel(-amount, damageRate: 1);
        }
        target.CreateParticle(effect is { IsEnabled: true } ? effect : new("HealEffect.prefab"), isChild: true, duration: 0);
    }
}
