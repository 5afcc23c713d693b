/*
 * Applies hits to a cat and forwards knockback and blow to its state manager. Shots and hazard
 * walls share one path: the hit effect is created first, then a coroutine waits out the interval
 * and works out the boosted damage. Reflections skip the wait and the boost. Both end in
 * TakeDamage, which lowers life and shows the result.
 */
using System.Numerics;
using Orvane.Assets;
using Orvane.Battles.Shots;

namespace Orvane.Battles;

public partial class PartyUnit
{
    public void ExecuteKnockback(float power)
    {
        StateManager.ExecuteKnockback(power);
        EffectAssetManager.Instance?.CreateKnockbackEffect(Controller.PivotPosition);
    }

    public void ExecuteBlow(Vector2 power) => StateManager.ExecuteBlow(power);

    /// <summary>Applies a shot's hit. Hazard walls are skipped here; they damage only cats that fly into them.</summary>
    public override void DamageByShot(Shot shot, BoostProperties property)
    {
        if (!shot.isHazardWall)
            DamageByShot(shot, property, isUsedUp: shot.Form.destroyOnFoeCollide);
    }

    public void DamageByShot(
        IUnit owner, float value, GameObjectContainer? hitEffect, float hitEffectInterval, ElementType element, BoostProperties property)
    {
        // The condition itself creates the shot's own effect; the default one appears only if
        // there is no asset or no particle was made.
        if (hitEffect?.Asset is null || CreateParticle(hitEffect, isChild: true, duration: 0).Length == 0)
            EffectAssetManager.Instance?.CreateShotDamageEffect(Controller.PivotPosition);
        Start(ApplyShotDamage(owner, value, hitEffectInterval, element, property));
    }

    public override void DamageByReflection(float value)
    {
        TakeDamage((int)Math.Min(MathF.Ceiling(value), Consts.MaxValue), damageRate: 1);
        EffectAssetManager.Instance?.CreateReflectionAttackEffect(Controller.PivotPosition);
    }

    internal void DamageByHazardWall(GameObject wall)
    {
        // The wall stays after the hit, whatever its form's destroyOnFoeCollide says.
        if (!Status.HasBitOptions(UnitStatus.BitOptions.AntiHazardWall) && wall.Get<Shot>() is { } shot)
            DamageByShot(shot, shot.property, isUsedUp: false);
    }

    private void DamageByShot(Shot shot, BoostProperties property, bool isUsedUp)
    {
        var form = shot.Form;
        DamageByShot(shot.Owner, shot.Value, form.hitEffectPrefab, form.hitEffectInterval, shot.elementType, property);
        // The coroutine holds the shot's values, not the shot, so a delayed hit does not need it
        // to survive.
        if (isUsedUp)
            shot.Destroy();
    }

    private IEnumerator<Wait> ApplyShotDamage(IUnit owner, float value, float delay, ElementType element, BoostProperties property)
    {
        if (delay > 0)
            yield return new WaitForBattleTime(delay);
        if (value <= 0)
            yield break;
        // Both statuses are read after the delay, so changes during it count.
        var boost = UnitStatus.GetDamageBoost(property, owner.Status, Status, element);
        // Rounds up, then limits before the cast: value 10 with boost 1.25 gives 12.5, so 13
        // damage.
        TakeDamage((int)Math.Clamp(MathF.Ceiling(boost * value), 0, Consts.MaxValue), boost);
        EffectAssetManager.Instance?.CreateHitStrikeEffect(Controller.PivotPosition);
    }

    private void TakeDamage(int damage, float damageRate)
    {
        IncreaseLife(-damage);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(damage, damageRate);
    }
}
