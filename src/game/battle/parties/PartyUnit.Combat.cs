using System.Numerics;

namespace Orvane.Battles;

// What a cat does that has landed. Only its owner decides.
public partial class PartyUnit
{
    /// <summary>Seconds between two looks for the nearest enemy.</summary>
    private const double TargetInterval = 1;

    private readonly FixedTimer _combatAttackedRecoil = new();
    private bool _combatAttackIsAreaBlast;
    private bool _isAttacking;
    private SpecialCombatState _specialCombatState;
    private EnemyUnit? _targetEnemy;
    private Routine? _search;

    /// <summary>The cat has landed, or has lost its player to this one: from now on it notices whom it can attack.</summary>
    public void RunOptionalCollisions()
    {
        Controller.EnableOptionalCollisions(true);
        if (Controller.AttackTriggerRange is not null || Status.combatVelocity > 0)
        {
            _search?.Stop();
            _search = Start(RefreshTarget());
        }
        if (!IsRestored)
            RemoveStatusEffect(UnitTiming.FinishedStrike);
    }

    /// <summary>One physics step towards somewhere.</summary>
    public void Walk(Vector2 direction)
    {
        if (direction == Vector2.Zero)
            return;
        direction = Vector2.Normalize(direction);
        Body.MoveTo(Body.Position + direction * Status.combatVelocity * (float)Time.StepLength);
        SetFlipAngle(new Vector3(direction, 0));
        Controller.PlayWalkMotion();
    }

    private void Fight()
    {
        if (_forcedWaitingTime.IsActive)
            return;
        Velocity = Vector2.Zero;
        var battle = IBattle.Instance;
        if (battle.IsMovingOn)
        {
            Controller.PlayWalkMotion();
            return;
        }
        if (battle.UnitPlayGladMotion)
        {
            Controller.PlayGladMotion();
            return;
        }
        if (battle.IsPause)
            return;
        UpdateStatusEffectInCombat();
        if (_combatAttackedRecoil.IsActive || _isAttacking || TryEscape())
            return;

        var targets = GetAttackTargets(_combatAttackIsAreaBlast);
        if (targets.Count > 0)
            Attack(targets);
        else if (RemainingShotCount >= 1)
            Controller.PlayCastingShotMotion();
        else if (_targetEnemy.IsAlive())
            Walk(_targetEnemy.Body.Position - Body.Position + randomPosition);
        else
            Controller.PlayIdleMotion();
    }

    private void Attack(IReadOnlyList<IUnit> targets)
    {
        if (targets is [var only])
            LookAt(only.Controller.PivotPosition);
        _isAttacking = true;
        if (_specialCombatState == SpecialCombatState.Go)
        {
            AttackSpecially(targets);
            return;
        }
        // The pause counts from the blow's beginning. A cat that has no such motion is done at once.
        _combatAttackedRecoil.Enable(Status.combatAttackInterval);
        Controller.PlayAttackMotion(hit => Hit(targets, hit), () =>
        {
            _isAttacking = false;
            Controller.PlayIdleMotion();
        });
    }

    private void AttackSpecially(IReadOnlyList<IUnit> targets)
    {
        if (Status.specialCombatEffects is { Count: > 0 } effects)
        {
            AddStatusEffects(
                this, effects.Forms, Status.specialCombatEffectValues,
                [.. effects.Forms.Select(_ => StatusEffect.UseType.Magic)], StatusEffectForm.CallOnMethod.None);
        }
        StateManager.CallOnFinishedStrike();
        Controller.PlaySpecialMotion("sp_combat", hit => HitSpecially(targets, hit), () =>
        {
            _isAttacking = false;
            _specialCombatState = SpecialCombatState.None;
            RemoveStatusEffect(UnitTiming.SpecialCombat);
        });
    }

    private void Hit(IReadOnlyList<IUnit> targets, int hit)
    {
        var rate = RateOf(Form!.combatAttackRates, hit);
        foreach (var enemy in targets.OfType<EnemyUnit>())
        {
            if (!enemy.IsAlive() || enemy.Form is null || enemy.IsBoss && Status.HasBitOptions(UnitStatus.BitOptions.Chicken))
                continue;
            var strength = Status.HasBitOptions(UnitStatus.BitOptions.AceCombat) ? enemy.Life : StrengthAgainst(enemy, rate);
            Damage(enemy, strength);
            if (enemy.IsAlive() && enemy.Life >= 1 && enemy.Status.reflectionRate > 0)
                DamageByReflection(strength * enemy.Status.reflectionRate);
            if (enemy.IsAlive() && Status.combatEffects is { Count: > 0 } effects)
                enemy.AddStatusEffects(this, effects.Forms, Status.combatEffectValue, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start);
            if (Status.absorbRate > 0)
                HealUtil.Heal(this, this, Growth.Up(strength * Status.absorbRate));
        }
        if (Status.HasBitOptions(UnitStatus.BitOptions.CombatAttackIsSuicideBombing))
            IncreaseLife(-Life);
    }

    private void HitSpecially(IReadOnlyList<IUnit> targets, int hit)
    {
        var rate = RateOf(Status.specialCombatAttackRates, hit);
        foreach (var enemy in targets.OfType<EnemyUnit>())
        {
            if (enemy.IsAlive() && enemy.Form is not null)
                Damage(enemy, StrengthAgainst(enemy, rate));
        }
    }

    private void Damage(EnemyUnit enemy, float strength)
    {
        EffectAssetManager.Instance?.CreateEffect(Form!.combatEffect, enemy.Controller.PivotPosition);
        enemy.ExecuteDamage(
            BoostProperties.Combat, Growth.Up(strength), strikeAttack: false,
            UnitStatus.GetDamageBoost(BoostProperties.Combat, Status, enemy.Status, Status.elementType), knockbackAttack: 0, isExtra: false);
    }

    private float StrengthAgainst(EnemyUnit enemy, float rate) =>
        Status.combatAttack * rate * enemy.Form!.combatDamageRate + Status.magicPower * rate * enemy.Form.magicDamageRate;

    /// <summary>A motion with more hits than the record knows goes on with the last one's share.</summary>
    private static float RateOf(float[] rates, int hit) => rates.Length == 0 ? 1 : rates[Math.Min(hit, rates.Length - 1)];

    private IEnumerator<Wait> RefreshTarget()
    {
        yield return Orvane.Engine.Wait.Frame;
        while (true)
        {
            _targetEnemy = UnitManager.Instance?.FindNearestSearchableEnemy(Object.Position);
            yield return Orvane.Engine.Wait.Seconds(TargetInterval);
        }
    }
}
