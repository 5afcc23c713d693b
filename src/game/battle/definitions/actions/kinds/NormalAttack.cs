/*
 * Carries out an enemy's direct attack. Execute fixes the targets once, starts the motion and
 * returns; each action event then runs Hit on that same array, which takes its amounts from
 * DamageOf and shoves targets through Push. Healing from _healPower is summed over the events and
 * paid out when the motion finishes, which also ends the executing state and so starts the
 * cooldown. The circular variant replaces only the target search.
 */
using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;
using static Orvane.UnitStatus;

namespace Orvane.ActionPatterns;

/// <summary>
/// Hits the targets in range. A strength of 0 uses the enemy's attack, below 1 it is a fraction of the target's maximum life,
/// exactly 1 is an instant kill, and above 1 it is points of damage.
/// </summary>
public class NormalAttack : ActionPatternForm
{
    private readonly float _blowPower;
    private readonly float _knockbackPower;
    private readonly bool _shaking;
    private readonly GameObjectContainer _attackEffectPrefab = new();

    /// <summary>Fraction of the damage dealt that heals the enemy.</summary>
    private readonly float _healPower;

    private readonly GameObjectContainer _healEffectPrefab = new();

    /// <summary>
    /// The form's condition lists are bypassed, but ActionPattern.CanSelect still applies cooldown
    /// and probability. A lack of targets shows only when Execute returns false.
    /// </summary>
    public sealed override bool CanSelect(ActionPattern pattern) => true;

    public sealed override bool Execute(ActionPattern pattern, bool isWaitingMotion)
    {
        var enemy = pattern.EnemyUnit;
        IPartyUnit[] targets = [.. FindTargets(pattern).OfType<IPartyUnit>().Where(target => !ShouldSkipTarget(enemy, target))];
        // Leaving before IsExecuting is touched means that an attempt without targets starts no
        // cooldown.
        if (targets.Length == 0)
            return false;
        if (targets is [var target])
            enemy.LookAt(target.Controller.PivotPosition);

        pattern.IsExecuting = true;
        // Both callbacks capture this variable, so it carries the total from the action events to
        // the end of the motion.
        var healing = 0f;
        enemy.Controller.PlaySpecialMotion(
            pattern.MotionName,
            onAction: _ => healing += Hit(pattern, targets),
            onFinishedPlay: () =>
            {
                if (healing > 0)
                    HealUtil.Heal(enemy, enemy, healing, _healEffectPrefab);
                pattern.IsExecuting = false;
            });
        return true;
    }

    /// <summary>Some enemies attack only cats; others attack the ship and only rarely a cat.</summary>
    private static bool ShouldSkipTarget(IUnit enemy, IPartyUnit target)
    {
        var status = enemy.Status;
        if (target.BossRank == BossRank.Boss)
            return status.HasBitOptions(BitOptions.Chicken);
        // Chance per call that a cat is not skipped. With a step of 0.02 s, a rate of 0.5 and an
        // interval of 2 s it is 0.02 * 0.5 / 2 = 0.005; a rate of 1 gives 0, so cats are always
        // skipped.
        var chance = (float)Time.StepLength * (1 - status.bossKillerRate) / status.combatAttackInterval;
        return status.HasBitOptions(BitOptions.BossKiller) && !(Game.Current.Random.NextSingle() < chance);
    }

    /// <returns>The amount the enemy heals.</returns>
    private float Hit(ActionPattern pattern, IPartyUnit[] targets)
    {
        var enemy = pattern.EnemyUnit;
        var healing = 0f;
        foreach (var target in targets)
        {
            // Targets were chosen when the motion began and may have died since, even from an
            // earlier event of the same motion.
            if (!target.IsAlive())
                continue;
            var damage = DamageOf(pattern, target, out var boost);
            target.IncreaseLife(-damage);
            target.Controller.PlayDamagedMotion();
            if (!target.IsDefenseLine)
            {
                // Based on the calculated damage, even where it exceeds the life the target had
                // left.
                healing += damage * _healPower;
                Push(enemy, target);
            }
            target.CreateDamageLabel(damage, boost);
            target.CreateParticle(_attackEffectPrefab, isChild: true, duration: 0);
            // Read after the life was reduced, so a target killed by this hit reflects nothing.
            if (target.Life > 0 && target.Status.reflectionRate > 0)
                enemy.DamageByReflection(damage * target.Status.reflectionRate);
            // Rounding to an integer selects the overload that takes points; a float up to 1 would
            // count as a fraction of maximum life.
            if (enemy.Status.absorbRate > 0)
                HealUtil.Heal(enemy, enemy, Growth.RoundUp(damage * enemy.Status.absorbRate));
        }

        if (_shaking)
            IBattle.Instance.ShakeCamera();
        if (enemy.Status.HasBitOptions(BitOptions.CombatAttackIsSuicideBombing))
            enemy.Controller.PlaySuicideMotion(_ => SelfDestruct(pattern), onFinishedPlay: null);
        return healing;
    }

    private int DamageOf(ActionPattern pattern, IPartyUnit target, out float boost)
    {
        var status = pattern.EnemyUnit.Status;
        boost = GetDamageBoost(Property, status, target.Status, status.elementType);
        // An instant kill returns the current life, bypassing boost, random spread and cap. The
        // ship is exempt from AceCombat but not from a strength of 1.
        if (pattern.Value == 1 || !target.IsDefenseLine && status.HasBitOptions(BitOptions.AceCombat))
            return target.Life;

        // For example, 0.25 against a maximum life of 2000 gives 500.
        var strength = pattern.Value switch
        {
            0 => status.combatAttack + status.magicPower,
            < 1 => pattern.Value * target.Status.life,
            _ => pattern.Value,
        };
        // Spreads damage from 0.9 to just under 1.1: strength 500 with boost 1.5 gives about 675
        // to 825.
        var chance = 0.9f + 0.2f * Game.Current.Random.NextSingle();
        var damage = Math.Max(0, MathF.Ceiling(chance * boost * strength));
        if (status.HasBitOptions(BitOptions.CombatAttackIsSuicideBombing))
            damage *= Consts.SuicideBombingRate;
        // Capped while still a float, because a value beyond the integer range would not survive
        // the cast.
        return (int)Math.Min(damage, Consts.MaxValue);
    }

    private void Push(IUnit enemy, IPartyUnit target)
    {
        if (_knockbackPower > 0 && !target.Status.HasBitOptions(BitOptions.AntiKnockback))
            target.ExecuteKnockback(_knockbackPower);
        if (_blowPower <= 0 || target.Status.HasBitOptions(BitOptions.AntiBlow))
            return;
        // Points from target to enemy, and only the direction matters: an offset of (3, 4) with
        // power 10 yields (6, 8). Normalizing a zero vector would give NaN, hence the check below.
        var toEnemy = enemy.Object.Position - target.Object.Position;
        var direction = new Vector2(toEnemy.X, toEnemy.Y);
        if (direction != Vector2.Zero)
            target.ExecuteBlow(Vector2.Normalize(direction) * _blowPower);
    }

    /// <summary>Kills the enemy after a suicide attack. It drops no money.</summary>
    private static void SelfDestruct(ActionPattern pattern)
    {
        var enemy = pattern.EnemyUnit;
        if (!enemy.IsMine)
            return;
        pattern.IsExecuting = false;
        // Cleared before the life is taken, so that code reacting to the death already finds 0.
        if (enemy.Status is EnemyStatus status)
            status.money = 0;
        enemy.IncreaseLife(-enemy.Life);
        enemy.CreateParticle(new("EnemySuicideBombEffect.prefab"), isChild: true, duration: 0);
    }
}

/// <summary>Hits all cats within a circle around a point beside the enemy.</summary>
public sealed class CircularRangeNormalAttack : NormalAttack
{
    private readonly float _circularRadius;
    private readonly Vector2 _circularOffset;

    /// <summary>
    /// Filtering comes before Take, so excluded units do not use up the target count.
    /// </summary>
    public override IReadOnlyList<IUnit> FindTargets(ActionPattern pattern) =>
        [.. IBattle.Instance.FindPartiesByDistance(
                pattern.EnemyUnit.Controller.PivotPosition + new Vector3(_circularOffset, 0), _circularRadius, ignoreZ: true)
            .Where(party => party.State == UnitStateType.Combat && !(IsExceptDefenseLine && party.IsDefenseLine))
            .Take(TargetCount)];
}
