using System.Numerics;

namespace Orvane.Battles;

// Every client simulates the flight; only the owner applies its effects to other units.
public partial class PartyUnit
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

    private static readonly Local<Signal<Collider>> HitCollider = new(() => new Signal<Collider>());
    private static readonly Local<TutorialFlags> TutorialSettings = new(() => new TutorialFlags());

    /// <summary>The trigger that detects landed friends. It is destroyed after the flight.</summary>
    private readonly GameObject? _playerUnitSensor;

    private readonly HashSet<int> _collidedPartyUnitIDs = [];
    private readonly Dictionary<EnemyUnit, int> _strikeAttackedCount = [];
    private readonly FixedTimer _forcedWaitingTime = new();
    private readonly StrikeReflection _reflection = new();
    private double _unlimitedCollidedTime = double.NegativeInfinity;

    /// <summary>The lowest position at which a cat is not hidden by the ship's rim.</summary>
    private static float MinLandingY => (DefenseLineUnit.Instance?.Rim ?? float.NegativeInfinity) + FeetDepth;

    /// <summary>Raised with every collider that any cat touches.</summary>
    public static Signal<Collider> onHitCollider => HitCollider.Value;

    /// <summary>Set by the tutorial: every strike defeats its enemy.</summary>
    public static bool UseAceShot
    {
        get => TutorialSettings.Value.UseAceShot;
        set => TutorialSettings.Value.UseAceShot = value;
    }

    /// <summary>The number of strikes in this flight, counting repeats on the same enemy.</summary>
    public int TotalStrikeAttackedCount { get; set; }

    /// <summary>The remaining flight time if the cat hits nothing.</summary>
    private float SecondsOfFlight => MathF.Log(Velocity.LengthSquared() / StrikeToCombatSquareVeloctyThreshold) / (2 * Body.Drag);

    /// <summary>The flying cat that owns the collider, or null.</summary>
    public static PartyUnit? GetStrike(Collider collider) =>
        collider.Object.Layer == Consts.StrikeUnitLayer && collider.Body?.Object.Get<PartyUnit>() is { State: UnitStateType.Strike } unit
            ? unit
            : null;

    public int GetStrikeAttackedCount(EnemyUnit enemy) => _strikeAttackedCount.GetValueOrDefault(enemy);

    /// <summary>The damage multiplier after the strikes so far.</summary>
    public float GetStrikeAttackComboDamageBoostTo(EnemyUnit enemy) =>
        MathF.Pow(Form!.IsPiercingUnit ? PiercingUnitDamangeBoost : DefaultUnitDamangeBoost, TotalStrikeAttackedCount);

    public float KnockbackDamageBoostTo(EnemyUnit enemy) => GetStrikeAttackComboDamageBoostTo(enemy);

    /// <summary>Stops the cat from acting for at least the given seconds.</summary>
    public void Wait(float time) => _forcedWaitingTime.Enable(time);

    /// <summary>Ends the flight on this client: the cat lands, then starts fighting.</summary>
    protected internal virtual void FinishStrike()
    {
        Controller.SwitchStrikeMode(false);
        _ball?.Destroy();
        SoundFXHelper.Play("WillCombat");
        if (IsMine)
        {
            LeaveShip();
            Call(() =>
                EffectAssetManager.Instance?.CreateEffect("LandEffect.prefab", Object.Position - new Vector3(0, FeetDepth, 0)), HopTime);
        }
        Controller.PlayAppearMotion(FinishStrikeInner);
    }

    public override void OnContactEnter(Contact contact)
    {
        // Range sensors handle their own contacts.
        if (contact.Own.Object != Object && contact.Own.Object != _playerUnitSensor)
            return;
        onHitCollider.Invoke(contact.Other);
        if (!contact.IsTrigger)
            base.OnContactEnter(contact);
        if (State != UnitStateType.Strike)
            return;

        var layer = contact.Other.Object.Layer;
        if (layer == Consts.HazardWallLayer)
        {
            if (IsMine)
                DamageByHazardWall(contact.Other.Object);
        }
        else if (!contact.IsTrigger)
        {
            Bounce(contact.Points);
        }
        else if (layer == Consts.CombatUnitLayer)
        {
            if (IsMine && contact.OtherBody?.Object.Get<PartyUnit>() is { State: UnitStateType.Combat, IsDefenseLine: false } friend)
                StrikeFriend(friend);
        }
        else if (layer == Consts.EnemyBarrierLayer)
        {
            if (IsMine && !Status.HasBitOptions(UnitStatus.BitOptions.AntiBarrier))
                contact.Other.Object.Get<Barrier>()?.Execute(this);
        }
        else if (layer == Consts.EnemyLayer && contact.Other.Object.Get<EnemyUnit>() is { } enemy)
        {
            CollideWithEnemy(enemy);
        }
    }

    protected override void OnStep()
    {
        if (!IBattle.HasInstance)
        {
            Object.Destroy();
            return;
        }
        UpdateRanges();
        _reflection.Clear();
        if (State == UnitStateType.Strike)
            _ball?.SetFlight(Velocity, SecondsOfFlight);
        if (!IsMine)
            return;
        if (Life < 1)
            DestroyUnitObject(isContinue: false);
        if (IsDestroyed || StateManager.IsFreezing)
            return;
        if (State == UnitStateType.Combat)
            Fight();
        else
            Fly();
    }

    private void Fly()
    {
        Steer();
        if (CheckStrikeModeFinished())
            StateManager.FinishStrike();
        else
            SetFlipAngle(new Vector3(Velocity, 0));
    }

    private bool CheckStrikeModeFinished() => Velocity.LengthSquared() <= StrikeToCombatSquareVeloctyThreshold;

    /// <summary>Steers cats that have a curved or homing flight.</summary>
    private void Steer()
    {
        var angle = float.DegreesToRadians(Status.strikeHomingAngularVelocity * (float)Time.StepLength);
        if (Status.strikeMovement == StrikeMovementType.Curve)
        {
            Physics2DUtil.AddVelocityAngle(Body, angle);
        }
        else if (Status.strikeMovement == StrikeMovementType.Homing
            && UnitManager.Instance?.FindNearestSearchableEnemy(Object.Position) is { } enemy)
        {
            var offset = enemy.Object.Position - Object.Position;
            var isRight = Velocity.X * offset.Y - Velocity.Y * offset.X < 0;
            Physics2DUtil.AddVelocityAngle(Body, isRight ? -angle : angle);
        }
    }

    /// <summary>Moves a cat that lands inside the ship over its rim, where it is visible and can reach enemies.</summary>
    private void LeaveShip()
    {
        if (Object.Position.Y < MinLandingY)
            Tween.Move(Object, Object.Position with { Y = MinLandingY }, HopTime, Ease.OutQuad, inWorld: true);
    }

    private void Bounce(IReadOnlyList<Vector2> points)
    {
        foreach (var point in points)
            EffectAssetManager.Instance?.CreateHitSpark(new Vector3(point, 0));
        if (points.Count > 0)
            _ball?.Squash(Body.Position - points[0]);
    }

    /// <summary>Handles touching a landed friend, which casts its magic if it has any.</summary>
    private void StrikeFriend(PartyUnit friend)
    {
        if (Status.HasBitOptions(UnitStatus.BitOptions.UnlimitedCollidedParty))
        {
            if (Time.Game - _unlimitedCollidedTime < UnlimitedCollidedInterval)
                return;
            _unlimitedCollidedTime = Time.Game;
        }
        else if (!_collidedPartyUnitIDs.Add(friend.Object.Id))
        {
            return;
        }

        StateManager.CallOnStrikeFriend(friend);
        if (friend.Form?.Magic is not null && !friend.Status.HasBitOptions(UnitStatus.BitOptions.Silence) && friend.RemainingShotCount > 0)
            friend.ShootMagic(this);
        RemoveStatusEffect(UnitTiming.StrikedFriend);
    }

    private void CollideWithEnemy(EnemyUnit enemy)
    {
        if (enemy.Life < 1)
            return;
        var offset = (Object.Position - enemy.Object.Position).AsVector2();
        enemy.Controller.PlayStruck(Velocity);
        if (Form!.IsAdsorptionUnit)
            Velocity = Vector2.Zero;
        else if (Form.IsReflectingUnit && enemy.Collider.Collider2D is BoxCollider box)
            Velocity = _reflection.Reflect(Velocity, offset, box.Size);
        if (!Form.IsPiercingUnit)
            _ball?.Squash(offset);
        SoundFXHelper.Play(Form.IsPiercingUnit ? "pierce" : Form.IsAdsorptionUnit ? "cling" : "bounce");
        ExecuteStrike(enemy);
    }

    private void ExecuteStrike(EnemyUnit enemy)
    {
        if (TotalStrikeAttackedCount == 0 && Status.HasBitOptions(UnitStatus.BitOptions.SecondStrikeVelocity) && Velocity != Vector2.Zero)
            Velocity = Vector2.Normalize(Velocity) * Status.secondStrikeVelocity;
        TotalStrikeAttackedCount++;
        if (!IsMine)
            return;

        EffectAssetManager.Instance?.CreateHitStrikeEffect(enemy.Controller.PivotPosition);
        StateManager.CallOnStrikeAttacked(enemy);
        enemy.OnStriked.Invoke(enemy);
        // Removing an effect rebuilds the status; all hits of one strike must use the same status.
        var status = Status;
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
        RemoveStatusEffect(UnitTiming.Striked);
        _strikeAttackedCount[enemy] = GetStrikeAttackedCount(enemy) + 1;
        if (_specialCombatState == SpecialCombatState.Ready)
            _specialCombatState = SpecialCombatState.Go;
    }

    private void Hit(EnemyUnit enemy, PartyStatus status)
    {
        var isMagic = status.HasBitOptions(UnitStatus.BitOptions.StrikeAttackIsMagicElement);
        var property = isMagic ? BoostProperties.Magic : BoostProperties.Strike;
        var strength = (isMagic ? status.magicPower : status.strikeAttack) * GetStrikeAttackComboDamageBoostTo(enemy);
        var value = Math.Max(1, Growth.RoundUp(UseAceShot ? enemy.Life * 1.2f : strength));
        enemy.ExecuteDamage(
            property, value, strikeAttack: true, UnitStatus.GetDamageBoost(property, status, enemy.Status, status.elementType),
            status.knockbackAttack * KnockbackDamageBoostTo(enemy), isExtra: false);
    }

    /// <summary>Switches the cat to the combat state.</summary>
    private void FinishStrikeInner()
    {
        if (State == UnitStateType.Combat)
            return;
        StateManager.State = UnitStateType.Combat;
        StateManager.WillFinishStrike = false;
        OnFinishedStrikeRPC();
        if (!IsBoss)
            Controller.CreateLifeGauge();
    }

    /// <summary>Turns the flying body into a standing one and triggers the landing's effects.</summary>
    private void OnFinishedStrikeRPC()
    {
        Object.Layer = Consts.CombatUnitLayer;
        UnitManager.Instance?.FinishStriking(this);
        StateManager.CallOnFinishedStrike();
        _ball?.Destroy();
        _playerUnitSensor?.Destroy();
        Velocity = Vector2.Zero;
        Body.IsFast = false;
        if (IsMine)
            RunOptionalCollisions();
    }

    private sealed class TutorialFlags
    {
        public bool UseAceShot { get; set; }
    }
}
