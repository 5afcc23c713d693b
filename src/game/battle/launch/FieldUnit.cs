using System.Numerics;
using Orvane.Battles;

namespace Orvane;

/// <summary>A unit of a battle that is kept, so that it can be made anew.</summary>
public abstract class FieldUnit
{
    private readonly int _life;
    private readonly StatusEffectManager _statusEffectManager;

    /// <summary>Without what its effects make of it: they come back and do so again.</summary>
    private readonly UnitStatus _status;

    private readonly Vector2 _position;

    protected FieldUnit(PartyUnit unit)
    {
        _life = unit.Life;
        _statusEffectManager = unit.UnitStateManager.StatusEffectManager;
        _status = unit.UnitStateManager.CloneUnitStatus();
        _position = new Vector2(unit.Object.Position.X, unit.Object.Position.Y);
    }

    public Vector2 GetPosition() => _position;

    /// <summary>Brings a new unit to where the old one was: its life and its effects.</summary>
    public void Restore(PartyUnit unit)
    {
        var state = unit.UnitStateManager;
        unit.IsRestored = true;
        state.SetOriginalStatus(_status);
        state.Restore(_statusEffectManager);
        state.Modify();
        state.SetInitialDamageCount(unit.Status.life - _life);
    }
}

/// <summary>The ship of a battle that is kept.</summary>
public sealed class FieldDefenseLine(PartyUnit unit) : FieldUnit(unit);

/// <summary>A cat of a battle that is kept.</summary>
public sealed class FieldParty : FieldUnit
{
    /// <summary>Where it was launched from; below 0 for one that was called by another.</summary>
    public readonly int slotId;

    public readonly int level;
    private readonly PartySpecContainer _form = new();

    public FieldParty(PartyUnit unit)
        : base(unit)
    {
        slotId = unit.SlotId;
        level = unit.Character.Level;
        UsedMagicCount = unit.Status.magicCount - unit.RemainingShotCount;
        _form.Set(unit.Form);
    }

    public PartySpecForm? Form => _form.Form;

    /// <summary>How often it has used its magic.</summary>
    public int UsedMagicCount { get; }
}
