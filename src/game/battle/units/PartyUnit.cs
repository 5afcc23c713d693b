using System.Numerics;
using Orvane.Assets;

namespace Orvane.Battles;

/// <summary>A cat that was launched into the field, or the ship.</summary>
public abstract class PartyUnit : Unit, IPartyUnit
{
    private PartyStateManager? _stateManager;

    public override CharacterType Type => CharacterType.Party;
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

    /// <summary>The launcher's slot that the cat came from; -1 for one that nobody launched.</summary>
    public int SlotId { get; protected set; } = -1;

    /// <summary>Brings a cat that nobody has launched, in every player's game.</summary>
    public static PartyUnit? Create(PartyForm form, int evolvedCount, Vector2 position, Vector2 velocity, bool useSkill, int level) =>
        Netplay.Objects.Instantiate(
            form.Forms[evolvedCount]!.PrefabPath, new Vector3(position, 0), Quaternion.Identity,
            -1, velocity, useSkill, form.id, level, evolvedCount, IBattle.Instance.ElapsedTime)?.Get<PartyUnit>();

    public abstract UnitType UnitType { get; }
    public abstract int RemainingShotCount { get; }

    public abstract void ExecuteKnockback(float power);
    public abstract void ExecuteBlow(Vector2 power);
    public abstract void DamageByShot(
        IUnit owner, float value, GameObjectContainer? hitEffect, float hitEffectInterval, ElementType element, BoostProperties property);
    public abstract void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property);

    /// <summary>The flight is over in this player's game: the cat lands and fights.</summary>
    protected internal abstract void FinishStrike();
}
