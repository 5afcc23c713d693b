using System.Numerics;
using Orvane.Battles;

namespace Orvane;

/// <summary>Snapshot of a unit in a saved battle, from which the unit is recreated.</summary>
public abstract class FieldUnit
{
    private readonly StatusEffectManager _statusEffectManager;

    /// <summary>The base status. Restored effects apply their changes again.</summary>
    private readonly UnitStatus _status;

    private readonly Vector2 _position;
    private int _life;

    protected FieldUnit(PartyUnit unit)
    {
        _life = unit.Life;
        _statusEffectManager = unit.UnitStateManager.StatusEffectManager.Snapshot();
        _status = unit.UnitStateManager.CloneUnitStatus();
        _position = new Vector2(unit.Object.Position.X, unit.Object.Position.Y);
    }

    public Vector2 GetPosition() => _position;

    /// <summary>Makes the unit return with full life.</summary>
    public void Heal() => _life = Consts.MaxValue;

    /// <summary>Applies the saved life and effects to a newly created unit.</summary>
    public virtual void Restore(PartyUnit unit)
    {
        var state = unit.UnitStateManager;
        unit.IsRestored = true;
        state.SetOriginalStatus(_status);
        state.Restore(_statusEffectManager.Snapshot());
        state.Modify();
        state.SetInitialDamageCount(Math.Max(0, unit.Status.life - _life));
    }
}

/// <summary>Snapshot of the ship.</summary>
public sealed class FieldDefenseLine(PartyUnit unit) : FieldUnit(unit);

/// <summary>Snapshot of a cat.</summary>
public sealed class FieldParty : FieldUnit
{
    /// <summary>The slot it was launched from; negative for a summoned cat.</summary>
    public readonly int slotId;

    // With these a summoned cat is recreated.
    public readonly int level;
    public readonly int partyId;
    public readonly int evolvedCount;

    private readonly PartySpecContainer _form = new();

    public FieldParty(PartyUnit unit)
        : base(unit)
    {
        slotId = unit.SlotId;
        (level, partyId, evolvedCount) = (unit.Party.Level, unit.Party.Id, unit.Party.evolvedCount);
        UsedMagicCount = unit.Status.magicCount - unit.RemainingShotCount;
        _form.Set(unit.Form);
    }

    public PartySpecForm? Form => _form.Form;

    public int UsedMagicCount { get; }

    public override void Restore(PartyUnit unit)
    {
        base.Restore(unit);
        for (var i = 0; i < UsedMagicCount; i++)
            unit.IncreaseUsedShotCount();
    }
}
