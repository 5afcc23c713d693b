using System.Numerics;

namespace Orvane.Battles;

/// <summary>The players' ship. It neither moves nor attacks; the battle is lost when its life runs out.</summary>
public sealed class DefenseLineUnit : PartyUnit
{
    private static readonly LiveInstance<DefenseLineUnit> Live = new();
    private static readonly Local<Signal> Damaged = new(() => new Signal());

    /// <summary>Beside the sling, where numbers do not cover the waiting cat.</summary>
    private static readonly Vector3 DamageLabelOffset = new(2.7f, 0.2f, 0);

    private readonly ShipHull? _hull;

    /// <summary>The ship of the running battle.</summary>
    public static DefenseLineUnit? Instance
    {
        get => Live.Value;
        set => Live.Value = value;
    }

    /// <summary>Raised when the ship takes damage.</summary>
    public static Signal onDamage => Damaged.Value;

    public static bool IsReady => Instance is { Status: not null };

    public new DefenseLineStatus? Status => ((Unit)this).Status as DefenseLineStatus;
    public override UnitStateType State => UnitStateType.Combat;
    public override bool IsDefenseLine => true;
    public override int ClassificationId => 0;

    /// <summary>The y coordinate of the ship's upper edge.</summary>
    public float Rim => Object.Position.Y + (Collider.Collider2D is BoxCollider box ? box.Offset.Y + box.Size.Y / 2 : 0);

    protected override Vector3 DamageLabelPosition => Object.Position + DamageLabelOffset;

    /// <summary>
    /// Creates the ship on every client. The effects of the local player's treasure powers travel with it, so that all clients
    /// have them before they read the ship's money and life.
    /// </summary>
    public static void Create(ShipForm form, Vector3 position)
    {
        var (ids, values) = GameData.Instance.TreasurePowers.CalculateEffects();
        Instance = Netplay.Objects.Instantiate(form.PrefabPath, position, Quaternion.Identity, IBattle.Instance.ElapsedTime, ids, values)
            ?.Get<DefenseLineUnit>();
    }

    public static DefenseLineStatus CalculateStatus()
    {
        var status = new DefenseLineStatus();
        status.Initialize(Battle.Instance.Ship, Battle.Instance.Chapter);
        return status;
    }

    public override void IncreaseLife(int value)
    {
        if (value < 0)
            onDamage.Invoke();
        base.IncreaseLife(value);
    }

    /// <summary>The ship ignores contacts.</summary>
    public override void OnContactEnter(Contact contact) { }

    public override string ToString() => "DefenseLine";

    protected override void OnFirstFrame()
    {
        Instance = this;
        NetplayView.IsPermanent = true;
        if (NetplayView.InstantiationData is [float time, ..])
            CreateTime = time;
        AttachToField();
        UnitManager.Instance!.AddParty(this);
        if (!IsRestored)
        {
            StateManager.SetOriginalStatus(CalculateStatus());
            AddAbilities(Battle.Instance.Ship.Form!.Abilities);
            AddAbilities(BondBonusForm.FindShipAbilities(BondBonusHelper.GetParties(Battle.Instance.Parameter.sharedProperty!.parties!)));
            if (NetplayView.InstantiationData is [_, int[] ids, float[] values])
                AddStatusEffectsOriginally(this, [.. ids.Select(Asset.Load<StatusEffectForm>)], values, StatusEffect.UseType.TreasurePower);
            StateManager.CallOnStart();
        }
        Controller.Initialize();
        Controller.CreateLifeGauge();
        Controller.HideLifeGauge();
    }

    protected override void OnStep()
    {
        if (!IBattle.HasInstance)
        {
            Object.Destroy();
            return;
        }
        _hull?.SetAsleep(Life < 1, ship: Object);
        // The battle is judged lost when the ship is inactive. A continue reactivates it.
        if (IsMine && Life < 1)
            Object.ActiveSelf = false;
    }
}
