namespace Orvane.StatusEffects;

/// <summary>Applies a rule to statuses of type <typeparamref name="TStatus"/> and ignores all others.</summary>
public abstract class StatusModifier<TStatus>(Action<TStatus, float> rule) : StatusEffectForm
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

/// <summary>Sets one option flag in the unit's status.</summary>
public abstract class OptionEffect(UnitStatus.BitOptions option) : StatusEffectForm
{
    [NotSaved]
    private readonly UnitStatus.BitOptions _option = option;

    protected override void DoModify(UnitStatus target, float value) => target.SetBitOptions(_option, true);
}
