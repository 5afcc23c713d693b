using System.Numerics;

namespace Orvane.Battles;

// The flight: every player's game flies the cat by itself; what it does to others is its owner's to say.
public partial class PartyUnit
{
    /// <summary>Seconds between two friends, for a cat that may touch the same one again.</summary>
    private const float UnlimitedCollidedInterval = 0.05f;

    /// <summary>A cat as slow as this, squared, lands.</summary>
    private const float StrikeToCombatSquareVeloctyThreshold = 0.25f;

    /// <summary>From the cat's middle to the ground.</summary>
    private const float FeetDepth = 0.5f;

    /// <summary>Seconds until a cat that appears touches the ground.</summary>
    private const double HopTime = 0.33;

    // What is left of a strike's strength at each further enemy.
    private const float DefaultUnitDamangeBoost = 0.75f;
    private const float PiercingUnitDamangeBoost = 0.66f;

    private static readonly Local<Signal<Collider>> HitCollider = new(() => new Signal<Collider>());
    private static readonly Local<Lesson> FirstLesson = new(() => new Lesson());

    /// <summary>By it the cat notices friends that have landed. It is gone after the flight.</summary>
    private readonly GameObject? _playerUnitSensor;

    private readonly HashSet<int> _collidedPartyUnitIDs = [];
    private readonly Dictionary<EnemyUnit, int> _strikeAttackedCount = [];
    private readonly FixedTimer _forcedWaitingTime = new();
    private readonly StrikeReflection _reflection = new();
    private double _unlimitedCollidedTime = double.NegativeInfinity;

    /// <summary>A cat that stood lower would be behind the ship's rim.</summary>
    private static float LowestPlace => (DefenseLineUnit.Instance?.Rim ?? float.NegativeInfinity) + FeetDepth;

    /// <summary>Whatever any cat touches.</summary>
    public static Signal<Collider> onHitCollider => HitCollider.Value;

    /// <summary>For the first lesson: every strike puts its enemy to sleep.</summary>
    public static bool UseAceShot
    {
        get => FirstLesson.Value.UseAceShot;
        set => FirstLesson.Value.UseAceShot = value;
    }

    /// <summary>How many enemies the cat has struck on its flight; one that it met twice counts twice.</summary>
    public int TotalStrikeAttackedCount { get; set; }

    /// <summary>How long the cat still flies when it meets nobody.</summary>
    private float SecondsOfFlight => MathF.Log(Velocity.LengthSquared() / StrikeToCombatSquareVeloctyThreshold) / (2 * Body.Drag);

    /// <summary>The flying cat that a collider belongs to, if it does.</summary>
    public static PartyUnit? GetStrike(Collider collider) =>
        collider.Object.Layer == Consts.StrikeUnitLayer && collider.Body?.Object.Get<PartyUnit>() is { State: UnitStateType.Strike } unit ? unit : null;

    public int GetStrikeAttackedCount(EnemyUnit enemy) => _strikeAttackedCount.GetValueOrDefault(enemy);

    /// <summary>The share of its strength that the flight has left.</summary>
    public float GetStrikeAttackComboDamageBoostTo(EnemyUnit enemy) =>
        MathF.Pow(Form!.IsPiercingUnit ? PiercingUnitDamangeBoost : DefaultUnitDamangeBoost, TotalStrikeAttackedCount);

    public float KnockbackDamageBoostTo(EnemyUnit enemy) => GetStrikeAttackComboDamageBoostTo(enemy);

    /// <summary>The cat does nothing for so many seconds, or for longer if it waits already.</summary>
    public void Wait(float time) => _forcedWaitingTime.Enable(time);

    /// <summary>The flight is over in this player's game: the cat lands, then it fights.</summary>
    protected internal virtual void FinishStrike()
    {
        Controller.SwitchStrikeMode(false);
        _ball?.Destroy();
        SoundFXHelper.Play("WillCombat");
        if (IsMine)
        {
            LeaveShip();
            Call(() => EffectAssetManager.Instance?.CreateEffect("LandEffect.prefab", Object.Position - new Vector3(0, FeetDepth, 0)), HopTime);
        }
        Controller.PlayAppearMotion(FinishStrikeInner);
    }

    public override void OnContactEnter(Contact contact)
    {
        // The ranges around the cat have their own eyes.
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
            Meet(enemy);
        }
    }

    protected override void OnStep()
    {
        if (!IBattle.HasInstance)
        {
            Object.Destroy();
            return;
        }
        FollowStatus();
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
        if (Velocity.LengthSquared() <= StrikeToCombatSquareVeloctyThreshold)
            StateManager.FinishStrike();
        else
            SetFlipAngle(new Vector3(Velocity, 0));
    }

    /// <summary>Some cats fly a curve, others look for an enemy.</summary>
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
            var way = enemy.Object.Position - Object.Position;
            var isRight = Velocity.X * way.Y - Velocity.Y * way.X < 0;
            Physics2DUtil.AddVelocityAngle(Body, isRight ? -angle : angle);
        }
    }

    /// <summary>Whoever comes down in the ship hops over its rim: behind it nobody would see him, and he would meet nobody.</summary>
    private void LeaveShip()
    {
        if (Object.Position.Y < LowestPlace)
            Tween.Move(Object, Object.Position with { Y = LowestPlace }, HopTime, Ease.OutQuad, inWorld: true);
    }

    private void Bounce(IReadOnlyList<Vector2> points)
    {
        foreach (var point in points)
            EffectAssetManager.Instance?.CreateHitSpark(new Vector3(point, 0));
        if (points.Count > 0)
            _ball?.Squash(Body.Position - points[0]);
    }

    /// <summary>A friend on the way: a magician casts.</summary>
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

    private void Meet(EnemyUnit enemy)
    {
        if (enemy.Life < 1)
            return;
        var way = Flat(Object.Position - enemy.Object.Position);
        enemy.Controller.PlayStruck(Velocity);
        if (Form!.IsAdsorptionUnit)
            Velocity = Vector2.Zero;
        else if (Form.IsReflectingUnit && enemy.Collider.Collider2D is BoxCollider box)
            Velocity = _reflection.Reflect(Velocity, way, box.Size);
        if (!Form.IsPiercingUnit)
            _ball?.Squash(way);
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
        // Removing an effect makes the status anew; all hits of the strike count by the same one.
        var status = Status;
        for (var hit = 0; hit < status.multiStrikeAttackCount && enemy.Life >= 1; hit++)
            Hit(enemy, status);

        var isLast = enemy.Life < 1;
        if ((isLast || !status.Adsorbable && GetStrikeAttackedCount(enemy) == 0) && !enemy.Status.HasBitOptions(UnitStatus.BitOptions.SuperArmor))
            IBattle.Instance.ShakeCamera();
        // More often than that it would only hold the battle up.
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
        var value = Math.Max(1, Growth.Up(UseAceShot ? enemy.Life * 1.2f : strength));
        enemy.ExecuteDamage(
            property, value, strikeAttack: true, UnitStatus.GetDamageBoost(property, status, enemy.Status, status.elementType),
            status.knockbackAttack * KnockbackDamageBoostTo(enemy), isExtra: false);
    }

    /// <summary>The cat stands: from now on it fights.</summary>
    private void FinishStrikeInner()
    {
        if (State == UnitStateType.Combat)
            return;
        StateManager.State = UnitStateType.Combat;
        StateManager.WillFinishStrike = false;
        Object.Layer = Consts.CombatUnitLayer;
        UnitManager.Instance?.FinishStriking(this);
        StateManager.CallOnFinishedStrike();
        _ball?.Destroy();
        _playerUnitSensor?.Destroy();
        Velocity = Vector2.Zero;
        // Only the flight is slowed down: whoever is thrown back later goes the whole way.
        Body.Drag = 0;
        Body.IsFast = false;
        if (IsMine)
            RunOptionalCollisions();
        if (!IsBoss)
            Controller.CreateLifeGauge();
    }

    private static Vector2 Flat(Vector3 way) => new(way.X, way.Y);

    private sealed class Lesson
    {
        public bool UseAceShot { get; set; }
    }
}
