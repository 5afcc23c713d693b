using Orvane.Battles;

namespace Orvane;

/// <summary>
/// The effects of one unit, in the order in which it got them: which of them may come, when they start and end, and what they make of
/// the unit's status. Whoever calls for a moment of the unit gives it a fresh copy of its base status first.
/// </summary>
public sealed class StatusEffectManager
{
    private readonly List<StatusEffect> _effects = [];

    /// <summary>Removed effects that have not been told yet.</summary>
    private readonly List<StatusEffect> _finishingEffects = [];

    private bool _isDying;

    [NotSaved]
    private IUnit? _unit;

    /// <summary>A manager without a unit works out a status; see <see cref="CalculateStatus"/>.</summary>
    public StatusEffectManager(IUnit? unit = null) => _unit = unit;

    public IReadOnlyList<StatusEffect> StatusEffects => _effects;

    private IUnit Unit => _unit ?? throw new InvalidOperationException("These effects belong to no unit.");

    /// <summary>Takes the effects of a saved battle over to the unit that was made anew.</summary>
    public void Restore(IUnit unit)
    {
        _unit = unit;
        foreach (var effect in _effects)
            effect.Restore(unit);
    }

    public bool IsPermitToAdd(IUnit? attacher, StatusEffectForm form) =>
        RuleOf(form) != StatusEffectForm.OverlapAuthority.Forbidden || FindSame(form, ClassOf(attacher)) is null;

    /// <summary>Puts an effect on the unit. It starts with the next moment that the unit lives through.</summary>
    /// <param name="instanceId">The one that the effect has in another player's game.</param>
    /// <returns>None when the unit may not have it.</returns>
    public StatusEffect? Add(
        IUnit? attacher, StatusEffectForm form, float value, StatusEffect.UseType useType, int? instanceId = null)
    {
        if (!IsPermitToAdd(attacher, form))
            return null;
        var effect = instanceId is { } id ? new StatusEffect(ClassOf(attacher), id) : new StatusEffect(ClassOf(attacher));
        effect.useType = useType;
        effect.value = value;
        effect.Form = form;

        if (RuleOf(form) == StatusEffectForm.OverlapAuthority.Override && FindSame(form, effect.AttacherClassificationId) is { } same)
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

    /// <summary>Adds one effect after the other, each with its value.</summary>
    /// <returns>Those that the unit may have. An effect that has only renewed another one is among them.</returns>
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

    /// <summary>Takes effects off. They hear of it when the status is worked out next; see <see cref="Modify"/>.</summary>
    /// <returns>Whether there were any.</returns>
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

    /// <summary>Takes off all effects of the form.</summary>
    /// <returns>The ids of what was removed.</returns>
    public int[] Remove(StatusEffectForm form) => RemoveWhere(effect => effect.Form?.id == form.id);

    /// <summary>Takes off what ends at the given moment or before.</summary>
    /// <inheritdoc cref="Remove(StatusEffectForm)"/>
    public int[] Remove(UnitTiming timing) => RemoveWhere(effect => effect.Form?.endTiming <= timing);

    /// <summary>The effects begin again at their next timing.</summary>
    public void Reset(IEnumerable<int> instanceIds)
    {
        foreach (var id in instanceIds)
            Find(id)?.Reset(Unit);
    }

    /// <summary>Starts effects that another player's game has started.</summary>
    public void ForceStarting(IEnumerable<int> instanceIds)
    {
        foreach (var id in instanceIds)
        {
            if (Find(id) is { } effect)
                Start(effect);
        }
    }

    /// <summary>Puts what is active into the unit's status, then tells the removed effects that they are over.</summary>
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

    /// <summary>Changes a status by what a unit has from its start on, outside of a battle. An effect that fails is left out.</summary>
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

    /// <summary>A cat has run into this enemy. The status stays.</summary>
    public void CallOnStrikedParty(IUnit partyUnit)
    {
        for (var i = 0; i < _effects.Count; i++)
            _effects[i].Form?.OnStrikedParty(Unit, partyUnit, _effects[i]);
    }

    /// <summary>
    /// Ends what has lasted long enough, and starts or ends what depends on how much life is left. It is asked in the game that leads
    /// the unit; the others are told the result.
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
            else if (effect.IsActive && IsOver(effect, form, isFalling: !wasDying && _isDying))
                (removed ??= []).Add(effect.InstanceId);
        }

        if (removed is not null)
            Remove(removed);
        if (reset is not null)
            Reset(reset);
        return new CombatUpdate(removed, started, reset);
    }

    private static bool IsOver(StatusEffect effect, StatusEffectForm form, bool isFalling) => form.duration > 0
        ? IBattle.Instance.ElapsedTime - effect.startedTime > form.duration
        : isFalling && form.endTiming == UnitTiming.Dying;

    private static int ClassOf(IUnit? attacher) => attacher?.ClassificationId ?? 0;

    private static StatusEffectForm.OverlapAuthority RuleOf(StatusEffectForm form) => form.overlapAuthority switch
    {
        StatusEffectForm.OverlapAuthority.OverrideIfDuration when form.duration > 0 => StatusEffectForm.OverlapAuthority.Override,
        StatusEffectForm.OverlapAuthority.OverrideIfDuration => StatusEffectForm.OverlapAuthority.Forbidden,
        var rule => rule,
    };

    /// <summary>The unit lives through a moment. Hooks may bring effects and take some off.</summary>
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

    private bool TryStart(StatusEffect effect, UnitTiming timing)
    {
        if (!effect.isAwake)
        {
            effect.isAwake = true;
            effect.Form?.OnAwake(Unit, effect);
        }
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

    private int[] RemoveWhere(Func<StatusEffect, bool> isMeant)
    {
        int[] ids = [.. _effects.Where(isMeant).Select(effect => effect.InstanceId)];
        Remove(ids);
        return ids;
    }

    /// <summary>The effect that stands in the way of another one of the form, until it has heard of its end.</summary>
    private StatusEffect? FindSame(StatusEffectForm form, int attacherClass)
    {
        return _effects.Find(IsSame) ?? _finishingEffects.Find(IsSame);

        bool IsSame(StatusEffect effect) =>
            effect.Form?.id == form.id && (!form.isPermitOthers || effect.AttacherClassificationId == attacherClass);
    }

    private StatusEffect? Find(int instanceId) => _effects.Find(effect => effect.InstanceId == instanceId);

    /// <summary>The ids of the effects that a unit's fight has changed; none of a kind is no list.</summary>
    public readonly record struct CombatUpdate(List<int>? Removed, List<int>? Started, List<int>? Reset)
    {
        public bool HasChanged => Removed is not null || Started is not null || Reset is not null;
    }
}
