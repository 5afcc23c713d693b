using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

public static class CurePoisonUtil
{
    /// <summary>Removes all poison from a unit on the owner's side. Does nothing for the ship.</summary>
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
