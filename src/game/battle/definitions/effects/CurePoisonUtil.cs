using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>How units cure each other.</summary>
public static class CurePoisonUtil
{
    /// <summary>Takes all poison off a unit of the same side; the ship has none.</summary>
    public static void Cure(IUnit owner, IUnit? target, GameObjectContainer effect)
    {
        if (!target.IsAlive() || owner.Type != target.Type || target.IsDefenseLine)
            return;
        foreach (var poison in target.StatusEffects.Where(effect => effect.Form?.statusEffectType == StatusEffectType.Poison).ToArray())
        {
            target.RemoveStatusEffect(poison);
            poison.coroutine?.Stop();
        }
        target.CreateParticle(effect, isChild: true, duration: 0);
    }
}
