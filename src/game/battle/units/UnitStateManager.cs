using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The state of a unit that must agree on every client: damage taken, freeze time and effects. It changes through remote calls.
/// The unit's status is recalculated from its base status whenever an effect is added or removed.
/// </summary>
public class UnitStateManager : NetplayBehaviour
{
    /// <summary>
    /// How often each effect has been applied, by instance id. A removal names the counts that its sender knew, so that it does not
    /// undo a renewal that was still on its way to the sender.
    /// </summary>
    private readonly Dictionary<int, int> _applicationCounts = [];

    private float _freezedTime;
    private int _lastInitialEffectId;
    private StatusEffectManager? _statusEffectManager;
    private Unit? _unit;
    private UnitStatus? _originalStatus;

    public Unit Unit => _unit ??= Object.Get<Unit>() ?? throw new InvalidOperationException($"{this} is not attached to a unit.");

    /// <summary>The setter is local only, for a unit that spawns with damage.</summary>
    public int DamageCount { get; set; }

    /// <summary>Battle time until which the unit is frozen.</summary>
    public float FreezedTime
    {
        get => _freezedTime;
        set => _freezedTime = value;
    }

    public bool IsFreezing => FreezingTime > 0;
    public float FreezingTime => Math.Max(0, _freezedTime - IBattle.Instance.ElapsedTime);

    public StatusEffectManager StatusEffectManager => _statusEffectManager ??= new StatusEffectManager(Unit);

    /// <summary>The status before any effect.</summary>
    public UnitStatus? OriginalStatus => _originalStatus;

    public void SetInitialDamageCount(int count) => DamageCount = count;

    public void SetOriginalStatus(UnitStatus status)
    {
        _originalStatus = status;
        Unit.Status = CloneUnitStatus();
    }

    public UnitStatus CloneUnitStatus() => (_originalStatus ?? Unit.Status).Clone();

    /// <summary>Adopts the effects of a saved battle.</summary>
    public void Restore(StatusEffectManager saved)
    {
        _statusEffectManager = saved;
        saved.Restore(Unit);
    }

    /// <summary>Recalculates the unit's status.</summary>
    public void Modify()
    {
        Unit.Status = CloneUnitStatus();
        StatusEffectManager.Modify();
    }

    public void IncreaseDamageCount(int value)
    {
        if (value != 0)
            NetplayView.Call(nameof(RPCIncreaseDamageCount), Audience.All, Math.Clamp(value, -Consts.MaxValue, Consts.MaxValue));
    }

    /// <summary>A second freeze can extend the first but never shortens it.</summary>
    public void Freeze(float duration) => NetplayView.Call(nameof(RPCFreeze), Audience.All, duration);

    /// <summary>
    /// Adds initial effects, which every client does by itself in the same order. They are numbered in that order, so that the
    /// owner's later removals match on all clients.
    /// </summary>
    public void AddStatusEffectsOriginally(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects,
        IReadOnlyList<float> values, IReadOnlyList<StatusEffect.UseType> useTypes) =>
        StatusEffectManager.Add(attacher, effects, values, useTypes, [.. effects.Select(_ => --_lastInitialEffectId)]);

    /// <summary>Adds the effects that the overlap rules allow, on every client.</summary>
    public void AddStatusEffects(
        Unit attacher, IReadOnlyList<StatusEffectForm?> effects, IReadOnlyList<float> values,
        IReadOnlyList<StatusEffect.UseType> useTypes, StatusEffectForm.CallOnMethod callOnMethod)
    {
        var added = StatusEffectManager.Add(attacher, effects, values, useTypes);
        if (added.Count > 0)
        {
            var instanceIds = StatusEffectManager.GetInstanceIds(added);
            CountApplications(instanceIds);
            NetplayView.Call(
                nameof(AddStatusEffectsRPC), Audience.Others, attacher.NetplayView.ViewId,
                instanceIds, added.Select(effect => effect.Form!.id).ToArray(),
                added.Select(effect => effect.value).ToArray(), added.Select(effect => (int)effect.useType).ToArray(), (int)callOnMethod);
        }
        CallOnMethod(callOnMethod);
    }

    public void RemoveStatusEffect(StatusEffect effect) => Remove([effect.InstanceId]);

    /// <summary>Removes every effect of the form.</summary>
    public void RemoveStatusEffect(StatusEffectForm form) => BroadcastRemoval(StatusEffectManager.Remove(form));

    /// <summary>Removes the effects that end at or before the given timing.</summary>
    public void RemoveStatusEffects(UnitTiming timing) => BroadcastRemoval(StatusEffectManager.Remove(timing));

    /// <summary>Removes every effect of the given category.</summary>
    public void RemoveStatusEffects(StatusEffectType type) =>
        Remove(StatusEffectManager.GetInstanceIds(
            StatusEffectManager.StatusEffects.Where(effect => effect.Form?.statusEffectType == type)));

    public void CallOnMethod(StatusEffectForm.CallOnMethod timing)
    {
        if (timing == StatusEffectForm.CallOnMethod.Start)
            CallOnStart();
        else if (timing == StatusEffectForm.CallOnMethod.FinishedStrike)
            CallOnFinishedStrike();
    }

    // Each timing resets the status to the base status, which the effects then modify.

    public void CallOnStart()
    {
        Unit.Status = CloneUnitStatus();
        StatusEffectManager.CallOnStart();
    }

    public void CallOnFinishedStrike()
    {
        Unit.Status = CloneUnitStatus();
        StatusEffectManager.CallOnFinishedStrike();
        UnitManager.Instance?.OnFinishedStrike.Invoke(Unit);
    }

    public void CallOnStrikeAttacked(IUnit otherUnit)
    {
        Unit.Status = CloneUnitStatus();
        StatusEffectManager.CallOnStrikeAttacked(otherUnit);
    }

    public void CallOnStrikeFriend(IUnit friendUnit)
    {
        Unit.Status = CloneUnitStatus();
        StatusEffectManager.CallOnStrikeFriend(friendUnit);
    }

    /// <summary>
    /// Does the same for a friend whose magic has just added effects, and starts them on the other clients too. There they would otherwise
    /// wait for the landing.
    /// </summary>
    public void CallOnStrikeFriendForAll(IUnit friendUnit)
    {
        StatusEffect[] waiting = [.. StatusEffectManager.StatusEffects.Where(effect => !effect.IsActive)];
        CallOnStrikeFriend(friendUnit);
        var started = StatusEffectManager.GetInstanceIds(waiting.Where(effect => effect.IsActive));
        int[] none = [];
        if (started.Length > 0)
            NetplayView.Call(nameof(OperateStatusEffectsByIndicesRPC), Audience.Others, none, none, started, none);
    }

    public void CallOnStrikedParty(IUnit partyUnit) => StatusEffectManager.CallOnStrikedParty(partyUnit);

    /// <summary>
    /// Ends, starts and resets effects by time and life. Call every physics step; does nothing unless this client owns the unit.
    /// </summary>
    public void UpdateStatusEffectInCombat()
    {
        if (!NetplayView.IsMine)
            return;
        var update = StatusEffectManager.UpdateInCombat();
        if (!update.HasChanged)
            return;
        int[] removed = [.. update.Removed ?? []];
        NetplayView.Call(
            nameof(OperateStatusEffectsByIndicesRPC), Audience.Others,
            removed, GetApplicationCounts(removed), update.Started?.ToArray() ?? [], update.Reset?.ToArray() ?? []);
        Modify();
    }

    private void Remove(int[] instanceIds)
    {
        if (StatusEffectManager.Remove(instanceIds))
            BroadcastRemoval(instanceIds);
    }

    private void BroadcastRemoval(int[] removedInstanceIds)
    {
        if (removedInstanceIds.Length == 0)
            return;
        Modify();
        NetplayView.Call(
            nameof(RemoveStatusEffectsByIndicesRPC), Audience.Others, removedInstanceIds, GetApplicationCounts(removedInstanceIds));
    }

    private void CountApplications(int[] instanceIds)
    {
        foreach (var id in instanceIds)
            _applicationCounts[id] = _applicationCounts.GetValueOrDefault(id) + 1;
    }

    private int[] GetApplicationCounts(int[] instanceIds) => Array.ConvertAll(instanceIds, _applicationCounts.GetValueOrDefault);

    private void RemoveUnlessRenewed(int[] instanceIds, int[] sendersCounts) => StatusEffectManager.Remove(
        instanceIds.Where((id, index) => _applicationCounts.GetValueOrDefault(id) <= sendersCounts.ElementAtOrDefault(index)));

    /// <summary>Applies damage on this client.</summary>
    protected void AddDamage(int value)
    {
        var wasIndomitable = Unit.IsIndomitable;
        DamageCount = (int)Math.Clamp((long)DamageCount + value, -Consts.MaxValue, Consts.MaxValue);
        // A hit that leaves exactly 0 life still kills.
        if (wasIndomitable && Unit.Life < 0)
            DamageCount = Unit.Status.life - 1;
    }

    /// <summary>Players heal the ship and each other's cats. They hurt enemies by <see cref="EnemyStateManager.ExecuteDamage"/>.</summary>
    [RemoteCall(ByAnyone = true)]
    private void RPCIncreaseDamageCount(int value, RoomPlayer caller)
    {
        if (NetplayView.IsCommandedBy(caller) || value < 0 && Unit.Type == CharacterType.Party)
            AddDamage(value);
    }

    [RemoteCall]
    protected void RPCFreeze(float duration) => _freezedTime = Math.Max(_freezedTime, IBattle.Instance.ElapsedTime + duration);

    /// <summary>Players weaken enemies and strengthen each other's cats.</summary>
    [RemoteCall(ByAnyone = true)]
    private void AddStatusEffectsRPC(
        int attacherViewId, int[] instanceIds, int[] ids, float[] values, int[] useTypes, int callOnMethod, RoomPlayer caller)
    {
        StatusEffectForm?[] forms = [.. ids.Select(Asset.Load<StatusEffectForm>)];
        var isHelp = !Unit.IsDefenseLine && Array.TrueForAll(forms, form => form?.statusEffectType is null or StatusEffectType.None);
        if (Unit.Type == CharacterType.Party && !isHelp && !NetplayView.IsCommandedBy(caller))
            return;
        CountApplications(instanceIds);
        if (ids.Length != instanceIds.Length || values.Length != ids.Length || useTypes.Length != ids.Length)
            return;
        // Null if the attacher was defeated before its shot landed.
        var attacher = Netplay.Objects.Find(attacherViewId)?.Object.Get<Unit>();
        // A cat that arrived in this frame gets its form in the next one. The ship never has one, and attaches nothing here.
        if (attacher is { Form: null })
            Call(Add);
        else
            Add();

        void Add()
        {
            if (attacher is { Form: null })
                return;
            StatusEffectManager.Add(attacher, forms, values, [.. useTypes.Select(type => (StatusEffect.UseType)type)], instanceIds);
            CallOnMethod((StatusEffectForm.CallOnMethod)callOnMethod);
        }
    }

    /// <summary>Players cure the poison of each other's cats.</summary>
    [RemoteCall(ByAnyone = true)]
    private void RemoveStatusEffectsByIndicesRPC(int[] instanceIds, int[] applicationCounts, RoomPlayer caller)
    {
        var removed = StatusEffectManager.StatusEffects.Where(effect => instanceIds.Contains(effect.InstanceId));
        if (!NetplayView.IsCommandedBy(caller) && removed.Any(effect => effect.Form?.statusEffectType != StatusEffectType.Poison))
            return;
        RemoveUnlessRenewed(instanceIds, applicationCounts);
        Modify();
    }

    [RemoteCall]
    private void OperateStatusEffectsByIndicesRPC(
        int[] removedInstanceIds, int[] applicationCounts, int[] startingInstanceIds, int[] resetInstanceIds)
    {
        RemoveUnlessRenewed(removedInstanceIds, applicationCounts);
        StatusEffectManager.ForceStarting(startingInstanceIds);
        StatusEffectManager.Reset(resetInstanceIds);
        Modify();
    }
}
