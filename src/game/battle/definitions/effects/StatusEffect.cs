using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>A status effect on a unit: its form and the strength it was applied with.</summary>
public sealed class StatusEffect
{
    /// <summary>Battle time at which the effect started; negative until then.</summary>
    public float startedTime = -1;

    /// <summary>The strength. Hooks use it even when the form has a fixed value.</summary>
    public float value;

    public bool isAwake;

    /// <summary>Per-instance state for the form's own use.</summary>
    [NotSaved]
    public object? genericData;

    /// <summary>A coroutine that the form started on the unit and must stop when the effect ends.</summary>
    [NotSaved]
    public Routine? coroutine;

    public UseType useType;

    private readonly StatusEffectContainer _form = new();
    private GameObjectContainer? _startingEffect;

    [NotSaved]
    private string _startingEffectGuid = "";

    public StatusEffect()
        : this(attacherClassificationId: 0)
    {
    }

    public StatusEffect(int attacherClassificationId)
        : this(attacherClassificationId, Game.Current.Random.Next(-int.MaxValue, int.MaxValue))
    {
    }

    /// <param name="instanceId">Identifies the effect on every client.</param>
    public StatusEffect(int attacherClassificationId, int instanceId)
    {
        AttacherClassificationId = attacherClassificationId;
        InstanceId = instanceId;
    }

    /// <summary>Where an effect comes from.</summary>
    public enum UseType
    {
        Skill = 0,
        Ability = 1,
        Magic = 2,
        TreasurePower = 3,
        Scenario = 4,
    }

    public int InstanceId { get; set; }

    /// <summary>The kind of unit that applied the effect; see <see cref="IUnit.ClassificationId"/>.</summary>
    public int AttacherClassificationId { get; set; }

    public StatusEffectForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public GameObjectContainer? StartingEffect => _startingEffect;

    public bool IsActive => startedTime >= 0;

    /// <summary>A copy of the saved state, not attached to any unit.</summary>
    public StatusEffect Snapshot()
    {
        var copy = (StatusEffect)MemberwiseClone();
        (copy.genericData, copy.coroutine, copy._startingEffectGuid) = (null, null, "");
        return copy;
    }

    public void Modify(UnitStatus target) => Form?.Modify(target, value);

    /// <summary>Shows the effect's particle on all clients, once. Only the client that owns the unit creates it.</summary>
    /// <param name="template">Null reuses the previous template.</param>
    public void CreateStartingEffect(IUnit unit, GameObjectContainer? template = null)
    {
        _startingEffect = template ?? _startingEffect;
        if (_startingEffect is { IsEnabled: true } && _startingEffectGuid.Length == 0 && unit.IsMine)
            _startingEffectGuid = unit.CreateParticle(_startingEffect, isChild: true, duration: 0);
    }

    public void DestroyStartingEffect(IUnit unit)
    {
        if (_startingEffectGuid.Length == 0 || !unit.IsMine)
            return;
        _startingEffect = null;
        unit.DestroyParticle(_startingEffectGuid);
        _startingEffectGuid = "";
    }

    /// <summary>Resumes the effect on a unit recreated from a saved battle.</summary>
    public void Restore(IUnit unit)
    {
        _startingEffectGuid = "";
        CreateStartingEffect(unit);
        if (IsActive)
            Form?.OnRestored(unit, this);
    }

    /// <summary>Restarts the effect with the strength of another effect of the same form.</summary>
    public void Override(IUnit unit, StatusEffect newEffect)
    {
        Reset(unit);
        value = newEffect.value;
        genericData = newEffect.genericData;
        useType = newEffect.useType;
    }

    /// <summary>
    /// Takes the strength of another effect of the same form and begins the duration again, without interrupting the effect.
    /// </summary>
    public void Renew(StatusEffect newEffect)
    {
        value = newEffect.value;
        useType = newEffect.useType;
        if (IsActive)
            startedTime = IBattle.Instance.ElapsedTime;
    }

    /// <summary>Ends the effect but leaves it on the unit: it starts again at its next timing.</summary>
    public void Reset(IUnit unit)
    {
        Form?.OnFinished(unit, this);
        startedTime = -1;
        isAwake = false;
    }

    /// <summary>Ends the effect now and removes it from the unit in the next frame.</summary>
    public void Finish(IUnit unit)
    {
        Form?.OnFinished(unit, this);
        StatusEffectForm.RemoveStatusEffect(unit, this);
    }
}
