using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// A cat in the field. It flies until it slows down (<see cref="CatFlight"/>), then lands and fights (<see cref="CatCombat"/>).
/// PartyUnit.Damage.cs holds the damage that it takes.
/// </summary>
public partial class PartyUnit : Unit, IPartyUnit
{
    public const string TemplateFolder = "NetplayViews/UnitPrefabs/PartyUnits/";

    private const string CommonPrefabPath = TemplateFolder + "Cat";

    private static readonly Vector2 BalloonPosition = new(0, -0.46f);
    private static readonly Local<Signal<Collider>> HitCollider = new(() => new Signal<Collider>());
    private static readonly Local<TutorialFlags> TutorialSettings = new(() => new TutorialFlags());

    /// <summary>Whether the debug setting for unit size applies to this unit.</summary>
    protected bool _validUnitSizeRateInGameData = true;

    private readonly Ball? _ball;

    /// <summary>The trigger that detects landed friends. It is destroyed after the flight.</summary>
    private readonly GameObject? _playerUnitSensor;

    private readonly CatFlight _flight;
    private readonly CatCombat _combat;
    private readonly CatMagic _magic;
    private PartyStateManager? _stateManager;

    public PartyUnit()
    {
        _combat = new CatCombat(this);
        _flight = new CatFlight(this, _combat);
        _magic = new CatMagic(this);
    }

    /// <summary>Raised with every collider that any cat touches.</summary>
    public static Signal<Collider> onHitCollider => HitCollider.Value;

    /// <summary>Set by the tutorial: every strike defeats its enemy.</summary>
    public static bool UseAceShot
    {
        get => TutorialSettings.Value.UseAceShot;
        set => TutorialSettings.Value.UseAceShot = value;
    }

    public override CharacterType Type => CharacterType.Party;
    public override ICharacter Character => Party;
    public override UnitStateManager UnitStateManager => StateManager;
    public override UnitStateType State => StateManager.State;
    public override BossRank BossRank => IsDefenseLine ? BossRank.Boss : BossRank.Junior;
    public override int ClassificationId => 10000 + (form?.id ?? 0);

    public PartyStateManager StateManager => _stateManager ??= Object.Get<PartyStateManager>()
        ?? throw new InvalidOperationException($"{this} has no state.");

    public new PartySpecForm? Form
    {
        get => form as PartySpecForm;
        set => base.Form = value;
    }

    public new PartyStatus Status => base.Status as PartyStatus ?? PartyStatus.Default;

    /// <summary>The cat that the unit was made from.</summary>
    public Party Party { get; private set; } = new();

    /// <summary>The deck cat whose launches are counted.</summary>
    public Party? EnergyParty { get; set; }

    /// <summary>The slot that the cat was launched from, or -1 for a summoned cat.</summary>
    public int SlotId { get; protected set; } = -1;

    public UnitType UnitType => Form?.type ?? UnitType.None;

    /// <summary>The ball shown in flight; null for the ship.</summary>
    public Ball? Ball => _ball;

    /// <summary>The number of strikes in this flight, counting repeats on the same enemy.</summary>
    public int TotalStrikeAttackedCount
    {
        get => _flight.TotalStrikeAttackedCount;
        set => _flight.TotalStrikeAttackedCount = value;
    }

    public int RemainingShotCount => _magic.RemainingShotCount;

    /// <summary>The label with the remaining casts, or null if there are none.</summary>
    public MagicCount? MagicCount => _magic.MagicCount;

    private PartyNetplayController NetplayController => (PartyNetplayController)UnitNetplayController;

    /// <summary>Launches a deck cat on every client.</summary>
    /// <param name="velocity">The launch velocity as a fraction of the cat's strike speed.</param>
    public static PartyUnit? Create(PartySpecForm form, Vector2 position, int slotId, Vector2 velocity, bool useSkill) =>
        Create(form, position, velocity, useSkill, slotId, formId: -1, level: -1, evolvedCount: -1);

    /// <summary>Summons a cat that has no deck slot, on every client.</summary>
    /// <inheritdoc cref="Create(PartySpecForm, Vector2, int, Vector2, bool)"/>
    public static PartyUnit? Create(PartyForm form, int evolvedCount, Vector2 position, Vector2 velocity, bool useSkill, int level) =>
        Create(form.Forms[evolvedCount]!, position, velocity, useSkill, slotId: -1, form.id, level, evolvedCount);

    /// <summary>The flying cat that owns the collider, or null.</summary>
    public static PartyUnit? GetStrike(Collider collider) =>
        collider.Object.Layer == Consts.StrikeUnitLayer && collider.Body?.Object.Get<PartyUnit>() is { State: UnitStateType.Strike } unit
            ? unit
            : null;

    /// <summary>Begins the flight.</summary>
    public void Initialize(Vector2 normalizedVelocity) => _flight.Begin(normalizedVelocity);

    public int GetStrikeAttackedCount(EnemyUnit enemy) => _flight.GetStrikeAttackedCount(enemy);

    /// <summary>The damage multiplier after the strikes so far.</summary>
    public float GetStrikeAttackComboDamageBoostTo(EnemyUnit enemy) => _flight.DamageBoost;

    public float KnockbackDamageBoostTo(EnemyUnit enemy) => _flight.DamageBoost;

    /// <summary>Stops the cat from acting for at least the given seconds.</summary>
    public void Wait(float time) => _combat.Suspend(time);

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

    /// <summary>Casts the cat's magic on every client.</summary>
    /// <param name="strikedUnit">The friend that touched the cat.</param>
    public void ShootMagic(Unit strikedUnit) => NetplayController.ShootMagic(strikedUnit);

    /// <inheritdoc cref="CatMagic.Cast"/>
    internal void CastMagic(Unit? strikedUnit, string id) => _magic.Cast(strikedUnit, id);

    public void IncreaseUsedShotCount() => _magic.IncreaseUsedShotCount();
    public void DestroyMagicCount() => _magic.DestroyMagicCount();

    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property) =>
        NetplayController.LaunchShots([.. launchers.OfType<ShotLauncherForm>()], value, property);

    /// <summary>
    /// Enables the range sensors and the target search. Called on landing, and when this client takes over a departed player's
    /// cat.
    /// </summary>
    public void RunOptionalCollisions()
    {
        Controller.EnableOptionalCollisions(true);
        _combat.SearchTargets();
        if (!IsRestored)
            RemoveStatusEffect(UnitTiming.FinishedStrike);
    }

    public override void OnContactEnter(Contact contact)
    {
        // Range sensors handle their own contacts.
        if (contact.Own.Object != Object && contact.Own.Object != _playerUnitSensor)
            return;
        onHitCollider.Invoke(contact.Other);
        if (!contact.IsTrigger)
            base.OnContactEnter(contact);
        if (State == UnitStateType.Strike)
            _flight.Touch(contact);
    }

    /// <summary>Ends the flight on this client: the cat lands, then starts fighting.</summary>
    protected internal virtual void FinishStrike() => _flight.Land(FinishStrikeInner);

    protected override void OnFirstFrame()
    {
        if (!TryRead(NetplayView.InstantiationData, out var velocity, out var useSkill))
        {
            Game.Log.Warning("Destroyed a cat with invalid instantiation data.");
            Object.Destroy();
            return;
        }

        AttachToField();
        Controller.BalloonPosition = BalloonPosition;
        Form = Party.SpecForm;
        // A restored cat already has its status and effects.
        if (!IsRestored)
        {
            StateManager.SetOriginalStatus(Party.CalculateStatus(withAbilities: false));
            if (useSkill && Form!.Skill is { } skill)
                AddStatusEffectsOriginally(this, skill.Effects, skill.Values, StatusEffect.UseType.Skill);
            AddAbilities(Party.AllAbilities);
            if (DefenseLineUnit.Instance?.Status?.partyAbilities.TryGetValue(Form!.id, out var abilities) == true)
                AddAbilities(abilities.Existing);
            StateManager.CallOnStart();
        }
        UnitManager.Instance!.AddParty(this);
        Initialize(velocity);
        if (EnergyParty is not null)
            IBattle.Instance.IncreaseUnitTurnCount(EnergyParty, useSkill);

        Controller.Initialize();
        PrepareRanges();
        _combat.Prepare();
        _magic.PrepareMagicCount();
        SetNoFlippers();
        StateManager.IsPrepared = true;
        if (IsMine || !StateManager.WillFinishStrike)
        {
            Object.Layer = Consts.StrikeUnitLayer;
            Controller.SwitchStrikeMode(true);
        }
        else
        {
            FinishStrikeInner();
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
        if (State == UnitStateType.Strike)
            _flight.BeginStep();
        if (!IsMine)
            return;
        if (Life < 1)
            DestroyUnitObject(isContinue: false);
        if (IsDestroyed || StateManager.IsFreezing)
            return;
        if (State == UnitStateType.Combat)
            _combat.Step();
        else
            _flight.Step();
    }

    /// <summary>Scales the unit and adds it to the field, with its range sensors off.</summary>
    protected void AttachToField()
    {
        if (_validUnitSizeRateInGameData)
            Object.LocalScale = new Vector3(GameData.Instance.UnitSizeRate);
        Object.SetParent(UnitManager.Instance!.Object, keepWorldTransform: true);
        Controller.EnableOptionalCollisions(false);
    }

    protected void AddAbilities(IEnumerable<AbilityForm?> abilities)
    {
        foreach (var ability in abilities.OfType<AbilityForm>())
            AddStatusEffectsOriginally(this, ability.Effects, ability.Values, StatusEffect.UseType.Ability);
    }

    private static PartyUnit? Create(
        PartySpecForm form, Vector2 position, Vector2 velocity, bool useSkill, int slotId, int formId, int level, int evolvedCount)
    {
        if (useSkill)
            GameData.Instance.Achievement.RecordSkillUse();
        return Netplay.Objects.Instantiate(
            PrefabPathOf(form), new Vector3(position, 0), Quaternion.Identity,
            slotId, velocity, useSkill, formId, level, evolvedCount, IBattle.Instance.ElapsedTime)?.Get<PartyUnit>();
    }

    /// <summary>Cats without a template of their own use the common one.</summary>
    private static string PrefabPathOf(PartySpecForm form) =>
        Game.Current.Library.Has(typeof(Template), form.PrefabPath) ? form.PrefabPath : CommonPrefabPath;

    /// <summary>Validates and applies the instantiation data, which may come from another player.</summary>
    private bool TryRead(IReadOnlyList<object?> data, out Vector2 velocity, out bool useSkill)
    {
        (velocity, useSkill) = (default, false);
        if (data is not [int slot, Vector2 launchVelocity, bool skill, int formId, int level, int evolvedCount, float createTime]
            || !float.IsFinite(launchVelocity.LengthSquared()))
        {
            return false;
        }
        (SlotId, velocity, useSkill, CreateTime) = (slot, launchVelocity, skill, createTime);
        if (slot >= 0)
        {
            EnergyParty = IBattle.Instance.Parties.ElementAtOrDefault(slot);
            if (EnergyParty is null)
                return false;
            Party = EnergyParty.Clone();
            return true;
        }

        if (Asset.Load<PartyForm>(formId) is not { } family || evolvedCount < 0 || evolvedCount > family.MaxEvolveCount)
            return false;
        Party = new Party(formId, Math.Max(Consts.MinLevel, level)) { evolvedCount = evolvedCount };
        EnergyParty = Party;
        return true;
    }

    private void PrepareRanges()
    {
        var layer = Consts.PlayerUnitAttackRangeLayer;
        if (Status.attackTriggerRange > 0)
            Prepare(Controller.AttackTriggerRange);
        else
            Controller.DestroyAttackTriggerRange();
        if (Status.areaBlastRange > 0)
            Prepare(Controller.AreaBlastRange);
        else
            Controller.DestroyAreaBlastRange();
        if (Status.escapeVelocity > 0)
            Prepare(Controller.EscapeTriggerRange);
        else
            Controller.DestroyEscapeTriggerRange();
        UpdateRanges();

        void Prepare(Sensor? range)
        {
            if (range is not null)
                range.Object.Layer = layer;
        }
    }

    /// <summary>Resizes the range sensors to match the current status.</summary>
    private void UpdateRanges()
    {
        if (Status.attackTriggerRange > 0)
            Controller.SetAttackTriggerRange(Status.attackTriggerRange, Form!.attackTriggerOffset);
        if (Status.areaBlastRange > 0)
            Controller.SetAreaBlastRange(Status.areaBlastRange, Form!.areaBlastOffset);
        if (Status.escapeVelocity > 0)
            Controller.SetEscapeTriggerRange(Status.escapeTriggerRange);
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
