using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// An enemy that walks down the field towards the ship. The master creates and controls it; every client has a copy. <see
/// cref="EnemyActions"/> selects its attacks. The other partial files hold movement, damage and defeat.
/// </summary>
public partial class EnemyUnit : Unit, IEnemyUnit
{
    public const int NoneParentViewId = -1;

    /// <summary>Heavy enough that nothing can push an enemy.</summary>
    public const int Mass = 1_000_000;

    private const float SmallestSizeRate = 0.1f;
    private const float FlipperColliderRadius = 0.5f;

    /// <summary>The solid collider that pushes landed cats aside.</summary>
    private readonly CircleCollider _flipperCollider = null!;

    private readonly EnemyActions _actions;
    private EnemyStateManager? _stateManager;
    private GameObject? _parentEnemy;
    private GameObject? _barrier;

    public EnemyUnit() => _actions = new EnemyActions(this);

    /// <summary>Indices into the instantiation data.</summary>
    public enum SpawnParameter
    {
        EnemySpecId = 0,
        Level = 1,
        ParentViewId = 2,
        InstanceId = 3,
        DamageCount = 4,
        CreateTime = 5,
    }

    public override CharacterType Type => CharacterType.Enemy;
    public override ICharacter Character => Enemy;
    public override UnitStateManager UnitStateManager => StateManager;
    public override UnitStateType State => UnitStateType.Combat;
    public override BossRank BossRank => form?.bossRank ?? BossRank.Junior;
    public override int ClassificationId => 20000 + (form?.id ?? 0);

    public EnemyStateManager StateManager => _stateManager ??= Object.Get<EnemyStateManager>()
        ?? throw new InvalidOperationException($"{this} has no state.");

    public new EnemyNetplayController UnitNetplayController => (EnemyNetplayController)base.UnitNetplayController;

    public new EnemySpecForm? Form
    {
        get => form as EnemySpecForm;
        set => base.Form = value;
    }

    public new EnemyStatus Status => base.Status as EnemyStatus ?? EnemyStatus.Default;

    public Enemy Enemy { get; private set; } = new();

    /// <summary>The chapter's id for a fixed enemy, shared by its children; -1 for any other enemy.</summary>
    public int InstanceID { get; protected set; } = -1;

    /// <summary>True for an enemy that spawned with a parent and follows it.</summary>
    public bool IsChild { get; private set; }

    public int DamageCount => StateManager.DamageCount;
    public IReadOnlyList<ActionPattern> ValidActionPatterns => _actions.ValidActionPatterns;

    /// <summary>Creates an enemy on every client.</summary>
    /// <param name="instanceId">The id of a fixed enemy, or -1.</param>
    /// <param name="damageCount">Damage already taken.</param>
    /// <param name="parentViewId">The parent's view id, or <see cref="NoneParentViewId"/>.</param>
    public static EnemyUnit? Create(EnemySpecForm spec, float x, float y, int level, int instanceId, int damageCount, int parentViewId) =>
        Netplay.Objects.Instantiate(
            spec.PrefabPath, new Vector3(x, y, 0), Quaternion.Identity,
            spec.id, level, parentViewId, instanceId, damageCount, IBattle.Instance.ElapsedTime)?.Get<EnemyUnit>();

    public bool ExecuteActionPattern(ActionPattern pattern) => _actions.Execute(pattern);

    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished)
    {
        if (IsMine)
            Controller.PlaySpecialMotion(pattern.MotionName, _ => LaunchShotsNoMotion(launchers, pattern, property), finished);
    }

    public void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property) =>
        UnitNetplayController.LaunchShots([.. launchers.OfType<ShotLauncherForm>()], pattern.Value, property);

    public void FreezeAfterCombatAttack() => Freeze(Status.combatAttackInterval);

    /// <summary>Lasts for the rest of the battle.</summary>
    public void FreezeAfterSuicideBombing() => Freeze(float.MaxValue);

    public GameObject? CreateBarrier(float radius)
    {
        if (RootObject.GetAsset<Battle, Template>("BarrierPrefab") is not { } template)
            return null;
        _barrier = Controller.CreateInstance(template);
        _barrier.Position = Controller.PivotPosition;
        _barrier.Get<Barrier>()!.Setup(radius);
        return _barrier;
    }

    /// <inheritdoc cref="EnemyActions.SetRemote"/>
    internal void SetRemoteActionPattern(int registedId) => _actions.SetRemote(registedId);

    protected override UnitCollider CreateCollider() => new EnemyUnitCollider(Object);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (NetplayView.InstantiationData is [int specId, int level, int parentViewId, int instanceId, int damageCount, float createTime]
            && Asset.Load<EnemySpecForm>(specId) is { } spec)
        {
            Object.LocalScale = new Vector3(Math.Max(SmallestSizeRate, GameData.Instance.EnemySizeRate));
            _parentEnemy = Netplay.Objects.Find(parentViewId)?.Object;
            IsChild = parentViewId != NoneParentViewId;
            InstanceID = instanceId;
            CreateTime = createTime;
            StateManager.SetInitialDamageCount(damageCount);
            Enemy = new Enemy(spec.id, level);
            SetUp(spec);
        }
        else
        {
            Game.Log.Warning("Destroyed an enemy with invalid instantiation data.");
            Call(Object.Destroy);
        }
    }

    private void SetUp(EnemySpecForm spec)
    {
        var manager = UnitManager.Instance!;
        Form = spec;
        Object.SetParent(manager.Object, keepWorldTransform: true);
        StateManager.SetOriginalStatus(spec.CalculateStatus(Enemy));
        manager.AddEnemy(this);
        ApplyLayout(spec, EnemySizeConstructions.Load()[(int)spec.sizeType]);
        foreach (var ability in Enemy.Abilities)
            AddStatusEffectsOriginally(this, ability.Effects, ability.Values, StatusEffect.UseType.Ability);
        StateManager.CallOnStart();
        if (base.Status.HasBitOptions(UnitStatus.BitOptions.SeekTarget))
            Start(SeekTarget());

        Controller.Initialize();
        SetNoFlippers();
        Controller.CreateLifeGauge();
        _isArriving = true;
        Controller.PlayAppearMotion(() =>
        {
            _isArriving = false;
            Controller.PlayWalkMotion();
        });
    }

    /// <summary>
    /// Positions the colliders, ranges and view. Values missing from the record default to those of the enemy's size class.
    /// </summary>
    private void ApplyLayout(EnemySpecForm spec, EnemySizeConstruction size)
    {
        Object.Layer = Consts.EnemyLayer;
        Body.Mass = Mass;
        var body = spec.collider.IsEmpty ? size.colliderSize : spec.collider;
        if (Collider.Collider2D is BoxCollider box)
            (box.Size, box.Offset) = (body.size, body.offset);
        Collider.SetEnabled(false);
        (_flipperCollider.Radius, _flipperCollider.Offset) = (FlipperColliderRadius, size.flipperCollider);

        Controller.Flipper.LocalPosition = new Vector3(size.flipper, 0);
        Controller.SetPivotByLocalPosition(size.pivot);
        Controller.BalloonPosition = size.balloonPosition;

        Controller.SetAttackTriggerRange(spec.attackTriggerRange, Or(spec.attackTriggerOffset, size.attackTriggerRange));
        Controller.SetAreaBlastRange(spec.areaBlastRange, Or(spec.areaBlastOffset, size.areaBlastRange));
        if (Controller.AreaBlastRange is { } blast)
            blast.Object.ActiveSelf = spec.combatAttackIsAreaBlast;
        if (spec.escapeTriggerRange > 0)
        {
            Controller.SetEscapeTriggerRange(spec.escapeTriggerRange);
            if (Controller.EscapeTriggerRange is { } escape)
                escape.Collider2D.Offset = size.escapeTriggerRange;
        }
        else
        {
            Controller.DestroyEscapeTriggerRange();
        }

        static Vector2 Or(Vector2 own, Vector2 usual) => own != Vector2.Zero ? own : usual;
    }

    /// <summary>An enemy's body is always a trigger: it reports contacts but blocks nothing.</summary>
    private sealed class EnemyUnitCollider : UnitCollider
    {
        public EnemyUnitCollider(GameObject unit)
            : base(unit) => collider.IsTrigger = true;

        public override void SetTrigger(bool isTrigger) => IsTrigger = isTrigger;
    }
}
