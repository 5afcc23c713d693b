namespace Orvane.StatusEffects;

/// <summary>Changes the statuses of one class by a rule; those of other units stay as they are.</summary>
public abstract class Change<TStatus>(Action<TStatus, float> rule) : StatusEffectForm
    where TStatus : UnitStatus
{
    [NotSaved]
    private readonly Action<TStatus, float> _rule = rule;

    protected sealed override void DoModify(UnitStatus target, float value)
    {
        if (target is TStatus own)
            _rule(own, value);
    }
}

/// <summary>Gives a unit an ability that the battle asks for.</summary>
public abstract class Option(UnitStatus.BitOptions option) : StatusEffectForm
{
    [NotSaved]
    private readonly UnitStatus.BitOptions _option = option;

    protected override void DoModify(UnitStatus target, float value) => target.SetBitOptions(_option, true);
}
