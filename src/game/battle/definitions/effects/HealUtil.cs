using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>How units heal each other. Nobody heals the other side or the ship.</summary>
public static class HealUtil
{
    /// <param name="value">Up to 1 a share of the whole life, above it points.</param>
    /// <param name="effect">What is seen on the healed unit; else the usual.</param>
    public static void Heal(IUnit owner, IUnit target, float value, GameObjectContainer? effect = null) =>
        Heal(owner, target, Growth.Up(value > 1 ? value : target.Status.life * value), effect);

    /// <param name="value">Points.</param>
    /// <inheritdoc cref="Heal(IUnit, IUnit, float, GameObjectContainer?)"/>
    public static void Heal(IUnit owner, IUnit target, int value, GameObjectContainer? effect = null)
    {
        if (owner.Type == target.Type && !target.IsDefenseLine)
            Heal(target, value, effect);
    }

    /// <summary>Heals whoever it is.</summary>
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
