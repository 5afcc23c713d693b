using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>An effect that a unit has: a form with the strength that it was given.</summary>
public sealed class StatusEffect
{
    /// <summary>The moment of the battle clock at which the effect started; below 0 while it has not.</summary>
    public float startedTime = -1;

    /// <summary>The strength. Hooks work with it whatever the form's fixed value says.</summary>
    public float value;

    public bool isAwake;

    /// <summary>What a kind keeps for itself.</summary>
    [NotSaved]
    public object? genericData;

    /// <summary>What a kind has started on the unit and must stop.</summary>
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

    /// <param name="instanceId">The same for this effect in every player's game.</param>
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

    /// <summary>What kind of unit gave the effect; see <see cref="IUnit.ClassificationId"/>.</summary>
    public int AttacherClassificationId { get; set; }

    public StatusEffectForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public GameObjectContainer? StartingEffect => _startingEffect;

    public bool IsActive => startedTime >= 0;

    public void Modify(UnitStatus target) => Form?.Modify(target, value);

    /// <summary>Shows the effect on the unit, once, in the game of the player who leads the unit; the others see it too.</summary>
    /// <param name="template">Nothing shows the last one again.</param>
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

    /// <summary>Goes on after a break, on a unit that was made anew.</summary>
    public void Restore(IUnit unit)
    {
        _startingEffectGuid = "";
        CreateStartingEffect(unit);
        if (IsActive)
            Form?.OnRestored(unit, this);
    }

    /// <summary>Begins anew with the strength of another effect of the same form.</summary>
    public void Override(IUnit unit, StatusEffect newEffect)
    {
        Reset(unit);
        value = newEffect.value;
        genericData = newEffect.genericData;
        useType = newEffect.useType;
    }

    /// <summary>Ends the effect but leaves it on the unit: it starts again at its next timing.</summary>
    public void Reset(IUnit unit)
    {
        Form?.OnFinished(unit, this);
        startedTime = -1;
        isAwake = false;
    }

    /// <summary>Ends the effect now and takes it off the unit in the next frame.</summary>
    public void Finish(IUnit unit)
    {
        Form?.OnFinished(unit, this);
        StatusEffectForm.RemoveStatusEffect(unit, this);
    }
}
