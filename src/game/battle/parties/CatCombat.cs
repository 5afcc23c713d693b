using System.Numerics;

namespace Orvane.Battles;

/// <summary>The fight of a landed cat. Runs only on the owner's client.</summary>
internal sealed class CatCombat(PartyUnit cat)
{
    /// <summary>Seconds between searches for the nearest enemy.</summary>
    private const double TargetInterval = 1;

    /// <summary>The assumed distance from an enemy's centre to its edge.</summary>
    private const float FoeRadius = 0.4f;

    /// <summary>A weaker separation push is ignored.</summary>
    private const float MinSeparationPush = 0.2f;

    private readonly FixedTimer _forcedWaitingTime = new();
    private readonly FixedTimer _combatAttackedRecoil = new();
    private bool _combatAttackIsAreaBlast;
    private bool _isAttacking;
    private SpecialCombatState _specialCombatState;
    private EnemyUnit? _targetEnemy;
    private Routine? _search;

    /// <summary>Reads how the cat attacks from its record and its status.</summary>
    public void Prepare()
    {
        _combatAttackIsAreaBlast = cat.Form!.areaBlastRange > 0;
        _specialCombatState = cat.Status.specialCombatState;
    }

    /// <summary>Lets a cat that has a special attack use it as its next attack.</summary>
    public void ReleaseSpecialAttack()
    {
        if (_specialCombatState == SpecialCombatState.Ready)
            _specialCombatState = SpecialCombatState.Go;
    }

    /// <summary>Starts the target search, or starts it again.</summary>
    public void SearchTargets()
    {
        if (cat.Controller.AttackTriggerRange is null && cat.Status.combatVelocity <= 0)
            return;
        _search?.Stop();
        _search = cat.Start(RefreshTarget());
    }

    /// <inheritdoc cref="PartyUnit.Wait"/>
    public void Suspend(float time) => _forcedWaitingTime.Enable(time);

    public void Step()
    {
        StayInField();
        if (_forcedWaitingTime.IsActive)
            return;
        cat.Velocity = Vector2.Zero;
        var battle = IBattle.Instance;
        if (battle.IsScrollingToNextWave)
        {
            cat.Controller.PlayWalkMotion();
            return;
        }
        if (battle.UnitPlayGladMotion)
        {
            cat.Controller.PlayGladMotion();
            return;
        }
        if (battle.IsPause)
            return;
        cat.UpdateStatusEffectInCombat();
        if (_isAttacking)
            return;
        if (_combatAttackedRecoil.IsActive)
        {
            StepAside();
            return;
        }
        if (cat.TryEscape())
            return;

        var targets = cat.GetAttackTargets(_combatAttackIsAreaBlast);
        if (targets.Count > 0)
            Attack(targets);
        else if (cat.RemainingShotCount >= 1)
            cat.Controller.PlayCastingShotMotion();
        else if (_targetEnemy.IsAlive())
            WalkTo(_targetEnemy.Body.Position);
        else
            StepAside();
    }

    /// <summary>A cat that has touched a wall is kinematic for a moment, so the walls alone do not hold it.</summary>
    private void StayInField()
    {
        if (UnitManager.Instance is not { } field)
            return;
        var inside = Vector2.Clamp(cat.Body.Position, field.MinCatPosition, field.MaxCatPosition);
        if (inside != cat.Body.Position)
            cat.Body.Position = inside;
    }

    /// <summary>Walks towards a free spot next to the enemy.</summary>
    private void WalkTo(Vector2 foe)
    {
        var heading = foe - cat.Body.Position;
        var distance = heading.Length();
        var place = foe - heading * Math.Min(1, (cat.Status.attackTriggerRange + FoeRadius) / Math.Max(distance, 0.01f));
        cat.Walk(heading + cat.randomPosition + Separation.GetPush(cat, place, heading) * distance);
    }

    /// <summary>Moves an idle cat sideways, away from nearby friends, keeping its distance to the enemy.</summary>
    private void StepAside()
    {
        var body = cat.Body;
        var foe = cat.Controller.AttackTriggerRange is { TouchingRigidbodies: [var nearest, ..] } && nearest.IsAlive() ? nearest : null;
        var heading = Separation.GetPush(cat, body.Position, foe is null ? Vector2.UnitY : foe.Position - body.Position);
        var place = body.Position + heading * (cat.Status.combatVelocity * (float)Time.StepLength);
        // A cat touching a wall is kinematic and would pass through obstacles.
        if (heading.LengthSquared() < MinSeparationPush * MinSeparationPush || body.IsKinematic || place.Y < CatFlight.MinLandingY)
        {
            cat.Controller.PlayIdleMotion();
            return;
        }
        body.MoveTo(place);
        cat.Controller.PlayWalkMotion();
    }

    private void Attack(IReadOnlyList<IUnit> targets)
    {
        if (targets is [var only])
            cat.LookAt(only.Controller.PivotPosition);
        _isAttacking = true;
        if (_specialCombatState == SpecialCombatState.Go)
        {
            AttackSpecially(targets);
            return;
        }
        // The attack interval counts from the start of the attack. Without an attack motion the callbacks run immediately.
        _combatAttackedRecoil.Enable(cat.Status.combatAttackInterval);
        cat.Controller.PlayAttackMotion(hit => Hit(targets, hit), () =>
        {
            _isAttacking = false;
            cat.Controller.PlayIdleMotion();
        });
    }

    private void AttackSpecially(IReadOnlyList<IUnit> targets)
    {
        if (cat.Status.specialCombatEffects is { Count: > 0 } effects)
        {
            cat.AddStatusEffects(
                cat, effects.Forms, cat.Status.specialCombatEffectValues,
                [.. effects.Forms.Select(_ => StatusEffect.UseType.Magic)], StatusEffectForm.CallOnMethod.FinishedStrike);
        }
        else
        {
            cat.StateManager.CallOnFinishedStrike();
        }
        cat.Controller.PlaySpecialMotion("sp_combat", hit => HitSpecially(targets, hit), () =>
        {
            _isAttacking = false;
            _specialCombatState = SpecialCombatState.None;
            cat.RemoveStatusEffect(UnitTiming.SpecialCombat);
        });
    }

    private void Hit(IReadOnlyList<IUnit> targets, int hit)
    {
        var rate = RateOf(cat.Form!.combatAttackRates, hit);
        foreach (var enemy in targets.OfType<EnemyUnit>())
        {
            if (!enemy.IsAlive() || enemy.Form is null || enemy.IsBoss && cat.Status.HasBitOptions(UnitStatus.BitOptions.Chicken))
                continue;
            var strength = cat.Status.HasBitOptions(UnitStatus.BitOptions.AceCombat) ? enemy.Life : StrengthAgainst(enemy, rate);
            Damage(enemy, strength);
            if (enemy.IsAlive() && enemy.Life >= 1 && enemy.Status.reflectionRate > 0)
                cat.DamageByReflection(strength * enemy.Status.reflectionRate);
            if (enemy.IsAlive() && cat.Status.combatEffects is { Count: > 0 } effects)
                enemy.AddStatusEffects(
                    cat, effects.Forms, cat.Status.combatEffectValue, StatusEffect.UseType.Skill, StatusEffectForm.CallOnMethod.Start);
            if (cat.Status.absorbRate > 0)
                HealUtil.Heal(cat, cat, Growth.RoundUp(strength * cat.Status.absorbRate));
        }
        if (cat.Status.HasBitOptions(UnitStatus.BitOptions.CombatAttackIsSuicideBombing))
            cat.IncreaseLife(-cat.Life);
    }

    private void HitSpecially(IReadOnlyList<IUnit> targets, int hit)
    {
        var rate = RateOf(cat.Status.specialCombatAttackRates, hit);
        foreach (var enemy in targets.OfType<EnemyUnit>())
        {
            if (enemy.IsAlive() && enemy.Form is not null)
                Damage(enemy, StrengthAgainst(enemy, rate));
        }
    }

    private void Damage(EnemyUnit enemy, float strength)
    {
        EffectAssetManager.Instance?.CreateEffect(cat.Form!.combatEffect, enemy.Controller.PivotPosition);
        enemy.ExecuteDamage(
            BoostProperties.Combat, Growth.RoundUp(strength), strikeAttack: false,
            UnitStatus.GetDamageBoost(BoostProperties.Combat, cat.Status, enemy.Status, cat.Status.elementType),
            knockbackAttack: 0, isExtra: false);
    }

    private float StrengthAgainst(EnemyUnit enemy, float rate) =>
        cat.Status.combatAttack * rate * enemy.Form!.combatDamageRate + cat.Status.magicPower * rate * enemy.Form.magicDamageRate;

    /// <summary>Hits beyond the end of the list use its last rate.</summary>
    private static float RateOf(float[] rates, int hit) => rates.Length == 0 ? 1 : rates[Math.Min(hit, rates.Length - 1)];

    private IEnumerator<Wait> RefreshTarget()
    {
        yield return Wait.Frame;
        while (true)
        {
            _targetEnemy = UnitManager.Instance?.FindNearestSearchableEnemy(cat.Object.Position);
            yield return Wait.Seconds(TargetInterval);
        }
    }
}
