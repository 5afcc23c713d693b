using System.Numerics;

namespace Orvane.Battles;

// The behaviour of a landed cat. Runs only on the owner's client.
public partial class PartyUnit
{
    /// <summary>Seconds between searches for the nearest enemy.</summary>
    private const double TargetInterval = 1;

    /// <summary>The assumed distance from an enemy's centre to its edge.</summary>
    private const float FoeRadius = 0.4f;

    /// <summary>A weaker separation push is ignored.</summary>
    private const float MinSeparationPush = 0.2f;

    private readonly FixedTimer _combatAttackedRecoil = new();
    private bool _combatAttackIsAreaBlast;
    private bool _isAttacking;
    private SpecialCombatState _specialCombatState;
    private EnemyUnit? _targetEnemy;
    private Routine? _search;

    /// <summary>
    /// Enables the range sensors and the target search. Called on landing, and when this client takes over a departed player's
    /// cat.
    /// </summary>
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

    /// <summary>Moves one physics step in the given direction.</summary>
    public void Walk(Vector2 direction)
    {
        if (direction == Vector2.Zero)
            return;
        direction = Vector2.Normalize(direction);
        Body.MoveTo(Body.Position + direction * Status.combatVelocity * (float)Time.StepLength);
        SetFlipAngle(new Vector3(direction, 0));
        Controller.PlayWalkMotion();
    }

    /// <summary>A cat that has touched a wall is kinematic for a moment, so the walls alone do not hold it.</summary>
    private void StayInField()
    {
        if (UnitManager.Instance is not { } field)
            return;
        var inside = Vector2.Clamp(Body.Position, field.MinCatPosition, field.MaxCatPosition);
        if (inside != Body.Position)
            Body.Position = inside;
    }

    private void Fight()
    {
        StayInField();
        if (_forcedWaitingTime.IsActive)
            return;
        Velocity = Vector2.Zero;
        var battle = IBattle.Instance;
        if (battle.IsScrollingToNextWave)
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
        if (_isAttacking)
            return;
        if (_combatAttackedRecoil.IsActive)
        {
            StepAside();
            return;
        }
        if (TryEscape())
            return;

        var targets = GetAttackTargets(_combatAttackIsAreaBlast);
        if (targets.Count > 0)
            Attack(targets);
        else if (RemainingShotCount >= 1)
            Controller.PlayCastingShotMotion();
        else if (_targetEnemy.IsAlive())
            WalkTo(_targetEnemy.Body.Position);
        else
            StepAside();
    }

    /// <summary>Walks towards a free spot next to the enemy.</summary>
    private void WalkTo(Vector2 foe)
    {
        var heading = foe - Body.Position;
        var distance = heading.Length();
        var place = foe - heading * Math.Min(1, (Status.attackTriggerRange + FoeRadius) / Math.Max(distance, 0.01f));
        Walk(heading + randomPosition + Separation.GetPush(this, place, heading) * distance);
    }

    /// <summary>Moves an idle cat sideways, away from nearby friends, keeping its distance to the enemy.</summary>
    private void StepAside()
    {
        var foe = Controller.AttackTriggerRange is { TouchingRigidbodies: [var nearest, ..] } && nearest.IsAlive() ? nearest : null;
        var heading = Separation.GetPush(this, Body.Position, foe is null ? Vector2.UnitY : foe.Position - Body.Position);
        var place = Body.Position + heading * (Status.combatVelocity * (float)Time.StepLength);
        // A cat touching a wall is kinematic and would pass through obstacles.
        if (heading.LengthSquared() < MinSeparationPush * MinSeparationPush || Body.IsKinematic || place.Y < MinLandingY)
        {
            Controller.PlayIdleMotion();
            return;
        }
        Body.MoveTo(place);
        Controller.PlayWalkMotion();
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
        // The attack interval counts from the start of the attack. Without an attack motion the callbacks run immediately.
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
                enemy.AddStatusEffects(
                    this, effects.Forms, Status.combatEffectValue, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start);
            if (Status.absorbRate > 0)
                HealUtil.Heal(this, this, Growth.RoundUp(strength * Status.absorbRate));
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
            BoostProperties.Combat, Growth.RoundUp(strength), strikeAttack: false,
            UnitStatus.GetDamageBoost(BoostProperties.Combat, Status, enemy.Status, Status.elementType),
            knockbackAttack: 0, isExtra: false);
    }

    private float StrengthAgainst(EnemyUnit enemy, float rate) =>
        Status.combatAttack * rate * enemy.Form!.combatDamageRate + Status.magicPower * rate * enemy.Form.magicDamageRate;

    /// <summary>Hits beyond the end of the list use its last rate.</summary>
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
