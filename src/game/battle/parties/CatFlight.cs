using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// A cat's flight from the launch to the landing. Every client simulates it; only the owner applies its effects to other units.
/// </summary>
/// <param name="combat">The fight after the landing, whose special attack is released by the first strike.</param>
internal sealed class CatFlight(PartyUnit cat, CatCombat combat)
{
    /// <summary>Minimum seconds between friend contacts for a cat that may touch the same friend repeatedly.</summary>
    private const float UnlimitedCollidedInterval = 0.05f;

    /// <summary>The squared speed at which a cat lands.</summary>
    private const float StrikeToCombatSquareVeloctyThreshold = 0.25f;

    /// <summary>The distance from the cat's centre to its feet.</summary>
    private const float FeetDepth = 0.5f;

    /// <summary>Seconds from the start of the landing motion until the cat touches the ground.</summary>
    private const double HopTime = 0.33;

    // The factor by which each enemy hit reduces the strike's damage.
    private const float DefaultUnitDamangeBoost = 0.75f;
    private const float PiercingUnitDamangeBoost = 0.66f;

    // The least speeds of the louder bounces off a wall. Most cats start with a speed of about 50.
    private const float MiddleBounce = 16;
    private const float FastBounce = 32;

    private readonly HashSet<int> _collidedPartyUnitIDs = [];
    private readonly Dictionary<EnemyUnit, int> _strikeAttackedCount = [];
    private readonly StrikeReflection _reflection = new();
    private double _unlimitedCollidedTime = double.NegativeInfinity;

    /// <summary>The lowest position at which a cat is not hidden by the ship's rim.</summary>
    public static float MinLandingY => (DefenseLineUnit.Instance?.Rim ?? float.NegativeInfinity) + FeetDepth;

    /// <inheritdoc cref="PartyUnit.TotalStrikeAttackedCount"/>
    public int TotalStrikeAttackedCount { get; set; }

    /// <inheritdoc cref="PartyUnit.GetStrikeAttackComboDamageBoostTo"/>
    public float DamageBoost =>
        MathF.Pow(cat.Form!.IsPiercingUnit ? PiercingUnitDamangeBoost : DefaultUnitDamangeBoost, TotalStrikeAttackedCount);

    /// <summary>The remaining flight time if the cat hits nothing.</summary>
    private float SecondsOfFlight =>
        MathF.Log(cat.Velocity.LengthSquared() / StrikeToCombatSquareVeloctyThreshold) / (2 * cat.Body.Drag);

    public int GetStrikeAttackedCount(EnemyUnit enemy) => _strikeAttackedCount.GetValueOrDefault(enemy);

    public void Begin(Vector2 normalizedVelocity)
    {
        var status = cat.Status;
        cat.Body.IsFast = true;
        cat.Body.Drag = Physics2DUtil.GetDrag(status.strikeVelocity, status.strikeMoveLength);
        cat.Velocity = normalizedVelocity * status.strikeVelocity;
        cat.Ball?.Initialize(status.elementType);
        cat.Ball?.SetCat(cat.Form);
        cat.Ball?.Play(Ball.RotateShot);
        UpdateBall();
    }

    /// <summary>Begins a physics step on every client.</summary>
    public void BeginStep()
    {
        _reflection.Clear();
        UpdateBall();
    }

    /// <summary>Steers the cat, or ends the flight. Only the owner calls this.</summary>
    public void Step()
    {
        Steer();
        if (cat.Velocity.LengthSquared() <= StrikeToCombatSquareVeloctyThreshold)
            cat.StateManager.FinishStrike();
        else
            cat.SetFlipAngle(new Vector3(cat.Velocity, 0));
    }

    public void Touch(Contact contact)
    {
        var layer = contact.Other.Object.Layer;
        if (layer == Consts.HazardWallLayer)
        {
            if (cat.IsMine)
                cat.DamageByHazardWall(contact.Other.Object);
        }
        else if (!contact.IsTrigger)
        {
            Bounce(contact.Points);
        }
        else if (layer == Consts.CombatUnitLayer)
        {
            if (cat.IsMine && contact.OtherBody?.Object.Get<PartyUnit>() is { State: UnitStateType.Combat, IsDefenseLine: false } friend)
                StrikeFriend(friend);
        }
        else if (layer == Consts.EnemyBarrierLayer)
        {
            if (cat.IsMine && !cat.Status.HasBitOptions(UnitStatus.BitOptions.AntiBarrier))
                contact.Other.Object.Get<Barrier>()?.Execute(cat);
        }
        else if (layer == Consts.EnemyLayer && contact.Other.Object.Get<EnemyUnit>() is { } enemy)
        {
            CollideWithEnemy(enemy);
        }
    }

    /// <summary>Ends the flight on this client.</summary>
    /// <param name="landed">Called when the landing motion has ended.</param>
    public void Land(Action landed)
    {
        cat.Controller.SwitchStrikeMode(false);
        cat.Ball?.Destroy();
        SoundFXHelper.Play("WillCombat");
        if (cat.IsMine)
        {
            LeaveShip();
            cat.Call(
                () => EffectAssetManager.Instance?.CreateEffect(
                    "LandEffect.prefab", cat.Object.Position - new Vector3(0, FeetDepth, 0)),
                HopTime);
        }
        cat.Controller.PlayAppearMotion(landed);
    }

    /// <summary>Moves a cat that lands inside the ship over its rim, where it is visible and can reach enemies.</summary>
    private void LeaveShip()
    {
        if (cat.Object.Position.Y < MinLandingY)
            Tween.Move(cat.Object, cat.Object.Position with { Y = MinLandingY }, HopTime, Ease.OutQuad, inWorld: true);
    }

    private void UpdateBall() => cat.Ball?.SetFlight(cat.Velocity, SecondsOfFlight);

    /// <summary>Steers cats that have a curved or homing flight.</summary>
    private void Steer()
    {
        var angle = float.DegreesToRadians(cat.Status.strikeHomingAngularVelocity * (float)Time.StepLength);
        if (cat.Status.strikeMovement == StrikeMovementType.Curve)
        {
            Physics2DUtil.AddVelocityAngle(cat.Body, angle);
        }
        else if (cat.Status.strikeMovement == StrikeMovementType.Homing
            && UnitManager.Instance?.FindNearestSearchableEnemy(cat.Object.Position) is { } enemy)
        {
            var offset = enemy.Object.Position - cat.Object.Position;
            var isRight = cat.Velocity.X * offset.Y - cat.Velocity.Y * offset.X < 0;
            Physics2DUtil.AddVelocityAngle(cat.Body, isRight ? -angle : angle);
        }
    }

    private void Bounce(IReadOnlyList<Vector2> points)
    {
        SoundFXHelper.Play(cat.Velocity.Length() switch
        {
            >= FastBounce => "wall_fast",
            >= MiddleBounce => "wall_middle",
            _ => "wall_slow",
        });
        foreach (var point in points)
            EffectAssetManager.Instance?.CreateHitSpark(new Vector3(point, 0));
        if (points.Count > 0)
            cat.Ball?.Squash(cat.Body.Position - points[0]);
    }

    /// <summary>Handles touching a landed friend, which casts its magic if it has any.</summary>
    private void StrikeFriend(PartyUnit friend)
    {
        if (cat.Status.HasBitOptions(UnitStatus.BitOptions.UnlimitedCollidedParty))
        {
            if (cat.Time.Game - _unlimitedCollidedTime < UnlimitedCollidedInterval)
                return;
            _unlimitedCollidedTime = cat.Time.Game;
        }
        else if (!_collidedPartyUnitIDs.Add(friend.Object.Id))
        {
            return;
        }

        cat.StateManager.CallOnStrikeFriend(friend);
        if (friend.Form?.Magic is not null && !friend.Status.HasBitOptions(UnitStatus.BitOptions.Silence) && friend.RemainingShotCount > 0)
            friend.ShootMagic(cat);
        cat.RemoveStatusEffect(UnitTiming.StrikedFriend);
    }

    private void CollideWithEnemy(EnemyUnit enemy)
    {
        if (enemy.Life < 1)
            return;
        var form = cat.Form!;
        var offset = (cat.Object.Position - enemy.Object.Position).AsVector2();
        enemy.Controller.PlayStruck(cat.Velocity);
        if (form.IsAdsorptionUnit)
            cat.Velocity = Vector2.Zero;
        else if (form.IsReflectingUnit && enemy.Collider.Collider2D is BoxCollider box)
            cat.Velocity = _reflection.Reflect(cat.Velocity, offset, box.Size);
        if (!form.IsPiercingUnit)
            cat.Ball?.Squash(offset);
        SoundFXHelper.Play(form.IsPiercingUnit ? "pierce" : form.IsAdsorptionUnit ? "cling" : "bounce");
        ExecuteStrike(enemy);
    }

    private void ExecuteStrike(EnemyUnit enemy)
    {
        if (TotalStrikeAttackedCount == 0 && cat.Status.HasBitOptions(UnitStatus.BitOptions.SecondStrikeVelocity)
            && cat.Velocity != Vector2.Zero)
            cat.Velocity = Vector2.Normalize(cat.Velocity) * cat.Status.secondStrikeVelocity;
        TotalStrikeAttackedCount++;
        if (!cat.IsMine)
            return;

        EffectAssetManager.Instance?.CreateHitStrikeEffect(enemy.Controller.PivotPosition);
        cat.StateManager.CallOnStrikeAttacked(enemy);
        enemy.OnStriked.Invoke(enemy);
        // Removing an effect rebuilds the status; all hits of one strike must use the same status.
        var status = cat.Status;
        for (var hit = 0; hit < status.multiStrikeAttackCount && enemy.Life >= 1; hit++)
            Hit(enemy, status);

        var isLast = enemy.Life < 1;
        if ((isLast || !status.Adsorbable && GetStrikeAttackedCount(enemy) == 0)
            && !enemy.Status.HasBitOptions(UnitStatus.BitOptions.SuperArmor))
            IBattle.Instance.ShakeCamera();
        // A hit stop on every strike would slow the battle too much.
        if (isLast || TotalStrikeAttackedCount == 1)
            IBattle.Instance.PlayHitStop();
        IBattle.Instance.IncreaseStrikeAttackHit(status.multiStrikeAttackCount);
        cat.RemoveStatusEffect(UnitTiming.Striked);
        _strikeAttackedCount[enemy] = GetStrikeAttackedCount(enemy) + 1;
        combat.ReleaseSpecialAttack();
    }

    private void Hit(EnemyUnit enemy, PartyStatus status)
    {
        var isMagic = status.HasBitOptions(UnitStatus.BitOptions.StrikeAttackIsMagicElement);
        var property = isMagic ? BoostProperties.Magic : BoostProperties.Strike;
        var strength = (isMagic ? status.magicPower : status.strikeAttack) * DamageBoost;
        var value = Math.Max(1, Growth.RoundUp(PartyUnit.UseAceShot ? enemy.Life * 1.2f : strength));
        enemy.ExecuteDamage(
            property, value, strikeAttack: true, UnitStatus.GetDamageBoost(property, status, enemy.Status, status.elementType),
            status.knockbackAttack * DamageBoost, isExtra: false);
    }
}
