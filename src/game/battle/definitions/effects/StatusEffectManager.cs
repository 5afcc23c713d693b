using Orvane.Battles;

namespace Orvane;

/// <summary>
/// The status effects of one unit, in the order they were applied. Decides which may be added, starts and ends them, and applies
/// them to the unit's status. Callers reset that status to a copy of the base status before they trigger a timing.
/// </summary>
public sealed class StatusEffectManager
{
    private readonly List<StatusEffect> _effects = [];

    /// <summary>Removed effects whose <see cref="StatusEffectForm.OnFinished"/> has not been called yet.</summary>
    private readonly List<StatusEffect> _finishingEffects = [];

    private bool _isDying;

    [NotSaved]
    private IUnit? _unit;

    /// <summary>Without a unit, the manager can only be used for <see cref="CalculateStatus"/>.</summary>
    public StatusEffectManager(IUnit? unit = null) => _unit = unit;

    public IReadOnlyList<StatusEffect> StatusEffects => _effects;

    private IUnit Unit => _unit ?? throw new InvalidOperationException("These effects belong to no unit.");

    public static int[] GetInstanceIds(IEnumerable<StatusEffect> effects) => [.. effects.Select(effect => effect.InstanceId)];

    /// <summary>Attaches the effects of a saved battle to the recreated unit.</summary>
    public void Restore(IUnit unit)
    {
        _unit = unit;
        foreach (var effect in _effects)
            effect.Restore(unit);
    }

    /// <summary>A copy of the current effects that later changes to the unit do not affect.</summary>
    public StatusEffectManager Snapshot()
    {
        var copy = new StatusEffectManager { _isDying = _isDying };
        copy._effects.AddRange(_effects.Select(effect => effect.Snapshot()));
        return copy;
    }

    public bool IsPermitToAdd(IUnit? attacher, StatusEffectForm form) =>
        RuleOf(form) != StatusEffectForm.OverlapAuthority.Forbidden
        || FindOverlapping(form, Battles.Unit.GetLassificationId(attacher)) is null;

    /// <summary>Adds an effect. It starts when the unit's next timing is triggered.</summary>
    /// <param name="instanceId">The id given by the client that created the effect, or null for a new one.</param>
    /// <returns>Null when the overlap rule refuses the effect.</returns>
    public StatusEffect? Add(
        IUnit? attacher, StatusEffectForm form, float value, StatusEffect.UseType useType, int? instanceId = null)
    {
        if (!IsPermitToAdd(attacher, form))
            return null;
        var rule = RuleOf(form);
        var classificationId = Battles.Unit.GetLassificationId(attacher);
        var same = FindOverlapping(form, classificationId);
        if (rule == StatusEffectForm.OverlapAuthority.Strongest && same?.value > value)
            return null;
        instanceId ??= SharedIdOf(form, classificationId);
        var effect = instanceId is { } id ? new StatusEffect(classificationId, id) : new StatusEffect(classificationId);
        while (instanceId is null && Find(effect.InstanceId) is not null)
            effect = new StatusEffect(effect.AttacherClassificationId);
        effect.useType = useType;
        effect.value = value;
        effect.Form = form;

        if (same is not null && rule == StatusEffectForm.OverlapAuthority.Strongest)
        {
            same.Renew(effect);
        }
        else if (same is not null && rule == StatusEffectForm.OverlapAuthority.Override)
        {
            if (_unit is not null)
                same.Override(_unit, effect);
        }
        else if (Find(effect.InstanceId) is null)
        {
            _effects.Add(effect);
        }
        return effect;
    }

    /// <summary>Adds several effects, each with its own value.</summary>
    /// <returns>The accepted effects, including those that only restarted an existing one.</returns>
    public IReadOnlyList<StatusEffect> Add(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> forms, IReadOnlyList<float> values, IReadOnlyList<StatusEffect.UseType> useTypes,
        IReadOnlyList<int>? instanceIds = null)
    {
        var added = new List<StatusEffect>();
        for (var i = 0; i < forms.Count; i++)
        {
            if (forms[i] is { } form
                && Add(attacher, form, i < values.Count ? values[i] : 0, useTypes[i], instanceIds?[i]) is { } effect)
                added.Add(effect);
        }
        return added;
    }

    /// <summary>Gives the unit an ability.</summary>
    public void Add(AbilityForm ability) =>
        Add(attacher: null, ability.Effects, ability.Values, [.. ability.Effects.Select(_ => StatusEffect.UseType.Ability)]);

    /// <summary>Removes effects. Their finish hooks run in the next <see cref="Modify"/>.</summary>
    /// <returns>Whether any effect was removed.</returns>
    public bool Remove(IEnumerable<int> instanceIds)
    {
        var count = _finishingEffects.Count;
        foreach (var id in instanceIds)
        {
            if (Find(id) is not { } effect)
                continue;
            _effects.Remove(effect);
            _finishingEffects.Add(effect);
        }
        return _finishingEffects.Count > count;
    }

    /// <summary>Removes all effects of the form.</summary>
    /// <returns>The ids of the removed effects.</returns>
    public int[] Remove(StatusEffectForm form) => RemoveWhere(effect => effect.Form?.id == form.id);

    /// <summary>Removes the effects that end at or before the given timing.</summary>
    /// <inheritdoc cref="Remove(StatusEffectForm)"/>
    public int[] Remove(UnitTiming timing) => RemoveWhere(effect => effect.Form?.endTiming <= timing);

    /// <summary>Stops the effects; they start again at their next timing.</summary>
    public void Reset(IEnumerable<int> instanceIds)
    {
        foreach (var id in instanceIds)
            Find(id)?.Reset(Unit);
    }

    /// <summary>Starts effects that were started on another client.</summary>
    public void ForceStarting(IEnumerable<int> instanceIds)
    {
        foreach (var id in instanceIds)
        {
            if (Find(id) is { } effect)
                Start(effect);
        }
    }

    /// <summary>Applies the active effects to the unit's status, then runs the finish hooks of removed effects.</summary>
    public void Modify()
    {
        foreach (var effect in _effects)
        {
            if (effect.IsActive)
                effect.Modify(Unit.Status);
        }
        for (var i = 0; i < _finishingEffects.Count; i++)
            _finishingEffects[i].Form?.OnFinished(Unit, _finishingEffects[i]);
        _finishingEffects.Clear();
    }

    /// <summary>
    /// Applies the effects that are active from the start to a status outside a battle. An effect that throws is skipped.
    /// </summary>
    public void CalculateStatus(UnitStatus status)
    {
        foreach (var effect in _effects)
        {
            if (effect.Form?.startTiming != UnitTiming.Started)
                continue;
            try
            {
                effect.Modify(status);
            }
            catch (Exception error)
            {
                Game.Current.Log.Error($"The status effect {effect.Form.id} failed.", error);
            }
        }
    }

    public void CallOnStart() => CallOn(UnitTiming.Started);

    public void CallOnStrikeAttacked(IUnit otherUnit) =>
        CallOn(UnitTiming.Striked, (form, effect, _) => form.OnStrikeAttacked(Unit, otherUnit, effect));

    public void CallOnStrikeFriend(IUnit friendUnit) =>
        CallOn(UnitTiming.StrikedFriend, (form, effect, _) => form.OnStrikeFriend(Unit, friendUnit, effect));

    public void CallOnFinishedStrike() => CallOn(UnitTiming.FinishedStrike, (form, effect, hasStarted) =>
    {
        if (hasStarted)
            form.OnFinishedStrike(Unit, effect);
    });

    /// <summary>Notifies the effects that a cat hit this enemy. Does not change the status.</summary>
    public void CallOnStrikedParty(IUnit partyUnit)
    {
        for (var i = 0; i < _effects.Count; i++)
            _effects[i].Form?.OnStrikedParty(Unit, partyUnit, _effects[i]);
    }

    /// <summary>
    /// Removes expired effects and starts or ends those that depend on remaining life. Runs on the client that owns the unit,
    /// which sends the result to the others.
    /// </summary>
    public CombatUpdate UpdateInCombat()
    {
        List<int>? removed = null, started = null, reset = null;
        var wasDying = _isDying;
        _isDying = Unit.LifeRate < Consts.DyingLifeRate;
        for (var i = 0; i < _effects.Count; i++)
        {
            var effect = _effects[i];
            if (effect.Form is not { } form)
                continue;
            if (!wasDying && _isDying && TryStart(effect, UnitTiming.Dying))
                (started ??= []).Add(effect.InstanceId);
            else if (wasDying && !_isDying && form.startTiming == UnitTiming.Dying)
                (reset ??= []).Add(effect.InstanceId);
            else if (effect.IsActive && HasExpired(effect, form, becameDying: !wasDying && _isDying))
                (removed ??= []).Add(effect.InstanceId);
        }

        if (removed is not null)
            Remove(removed);
        if (reset is not null)
            Reset(reset);
        return new CombatUpdate(removed, started, reset);
    }

    private static bool HasExpired(StatusEffect effect, StatusEffectForm form, bool becameDying) => form.duration > 0
        ? IBattle.Instance.ElapsedTime - effect.startedTime > form.duration
        : becameDying && form.endTiming == UnitTiming.Dying;

    /// <summary>
    /// An effect that a unit can have only once gets an id derived from its form. Two clients that apply it at the same moment then
    /// agree on the id, so the owner's removal reaches both.
    /// </summary>
    private static int? SharedIdOf(StatusEffectForm form, int attacherClass) => RuleOf(form) == StatusEffectForm.OverlapAuthority.PermitAll
        ? null
        : unchecked(form.id * 31_013 + (form.isPermitOthers ? attacherClass : 0));

    private static StatusEffectForm.OverlapAuthority RuleOf(StatusEffectForm form) => form.overlapAuthority switch
    {
        StatusEffectForm.OverlapAuthority.OverrideIfDuration when form.duration > 0 => StatusEffectForm.OverlapAuthority.Override,
        StatusEffectForm.OverlapAuthority.OverrideIfDuration => StatusEffectForm.OverlapAuthority.Forbidden,
        var rule => rule,
    };

    /// <summary>Triggers a timing. Hooks may add and remove effects during the loop.</summary>
    private void CallOn(UnitTiming timing, Action<StatusEffectForm, StatusEffect, bool>? hook = null)
    {
        for (var i = 0; i < _effects.Count; i++)
        {
            var effect = _effects[i];
            var hasStarted = TryStart(effect, timing);
            if (!effect.IsActive || effect.Form is not { } form)
                continue;
            hook?.Invoke(form, effect, hasStarted);
            effect.Modify(Unit.Status);
        }
    }

    private void AwakeEffect(StatusEffect effect)
    {
        if (effect.isAwake)
            return;
        effect.isAwake = true;
        effect.Form?.OnAwake(Unit, effect);
    }

    private bool TryStart(StatusEffect effect, UnitTiming timing)
    {
        AwakeEffect(effect);
        if (effect.IsActive || timing < effect.Form?.startTiming)
            return false;
        Start(effect);
        return true;
    }

    private void Start(StatusEffect effect)
    {
        effect.Form?.OnStart(Unit, effect);
        effect.startedTime = IBattle.Instance.ElapsedTime;
    }

    private int[] RemoveWhere(Func<StatusEffect, bool> predicate)
    {
        var ids = GetInstanceIds(_effects.Where(predicate));
        Remove(ids);
        return ids;
    }

    /// <summary>The effect that a new one of this form would overlap with. Removed effects count until their finish hook has run.</summary>
    private StatusEffect? FindOverlapping(StatusEffectForm form, int attacherClass)
    {
        return _effects.Find(IsSame) ?? _finishingEffects.Find(IsSame);

        bool IsSame(StatusEffect effect) =>
            effect.Form?.id == form.id && (!form.isPermitOthers || effect.AttacherClassificationId == attacherClass);
    }

    private StatusEffect? Find(int instanceId) => _effects.Find(effect => effect.InstanceId == instanceId);

    /// <summary>The ids of the effects changed by <see cref="UpdateInCombat"/>. A list is null when it would be empty.</summary>
    public readonly record struct CombatUpdate(List<int>? Removed, List<int>? Started, List<int>? Reset)
    {
        public bool HasChanged => Removed is not null || Started is not null || Reset is not null;
    }
}
