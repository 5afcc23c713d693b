using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// A cat in the field. It flies until it slows down, then lands and fights. This file holds its identity and set-up; the other
/// partial files hold flight, combat, magic and damage.
/// </summary>
public partial class PartyUnit : Unit, IPartyUnit
{
    public const string TemplateFolder = "NetplayViews/UnitPrefabs/PartyUnits/";

    private const string CommonPrefabPath = TemplateFolder + "Cat";

    private static readonly Vector2 BalloonPosition = new(0, -0.46f);

    /// <summary>Whether the debug setting for unit size applies to this unit.</summary>
    protected bool _validUnitSizeRateInGameData = true;

    private readonly Ball? _ball;

    private PartyStateManager? _stateManager;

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

    /// <summary>Launches a deck cat on every client.</summary>
    /// <param name="velocity">The launch velocity as a fraction of the cat's strike speed.</param>
    public static PartyUnit? Create(PartySpecForm form, Vector2 position, int slotId, Vector2 velocity, bool useSkill) =>
        Create(form, position, velocity, useSkill, slotId, formId: -1, level: -1, evolvedCount: -1);

    /// <summary>Summons a cat that has no deck slot, on every client.</summary>
    /// <inheritdoc cref="Create(PartySpecForm, Vector2, int, Vector2, bool)"/>
    public static PartyUnit? Create(PartyForm form, int evolvedCount, Vector2 position, Vector2 velocity, bool useSkill, int level) =>
        Create(form.Forms[evolvedCount]!, position, velocity, useSkill, slotId: -1, form.id, level, evolvedCount);

    /// <summary>Begins the flight.</summary>
    public void Initialize(Vector2 normalizedVelocity)
    {
        Body.IsFast = true;
        Body.Drag = Physics2DUtil.GetDrag(Status.strikeVelocity, Status.strikeMoveLength);
        Velocity = normalizedVelocity * Status.strikeVelocity;
        _ball?.Initialize(Status.elementType);
        _ball?.SetCat(Form);
        _ball?.Play(Ball.RotateShot);
        _ball?.SetFlight(Velocity, SecondsOfFlight);
    }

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
        _specialCombatState = Status.specialCombatState;
        PrepareMagicCount();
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
        _combatAttackIsAreaBlast = Form!.areaBlastRange > 0;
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
}
