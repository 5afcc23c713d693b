using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.ScenarioActions;

public sealed class KillingEnemy : BattleAction
{
    private readonly int _instanceId;

    protected override void Execute() => TutorialHelper.KillEnemy(_instanceId);
}

public sealed class KillingParty : BattleAction
{
    private readonly int _slotId;

    protected override void Execute() => Units.FindParty(_slotId)?.Destroy(0, isContinue: false);
}

public sealed class KillingParties : BattleAction
{
    protected override void Execute() => Units.DestroyParties(exceptingDefenseLine: true);
}

public sealed class SettingMoney : BattleAction
{
    private readonly float _money;

    protected override void Execute() => Battle.Energy.SetMoney(_money, immediately: true);
}

/// <summary>Adds seconds to the bomb's charge.</summary>
public sealed class SettingBeam : BattleAction
{
    private readonly float _value;

    protected override void Execute() => TutorialHelper.DecreaseBombTime(_value);
}

public sealed class SettingShipLifeFull : BattleAction
{
    protected override void Execute() => TutorialHelper.HealShip();
}

public sealed class SkillCharger : BattleAction
{
    private readonly int _slotId;

    protected override void Execute() => Battle.Energy.ChargeSkillFull(_slotId);
}

public sealed class RefreshingDuverePanels : BattleAction
{
    protected override void Execute() => Battle.Energy.RefreshDuverePanel();
}

public sealed class StatusEffectAttacher : BattleAction
{
    private readonly CharacterType _characterType;
    private readonly int _unitId;
    private readonly StatusEffectContainers _effects = new();
    private readonly float _effectValue;

    protected override void Execute()
    {
        if (TutorialHelper.FindUnit(_characterType, _unitId) is { } unit)
            unit.AddStatusEffects(null, _effects.Forms, _effectValue, StatusEffect.UseType.Scenario, StatusEffectForm.CallOnMethod.Auto);
        else
            Game.Current.Log.Error($"ユニットが存在しません。scenarioActionId={id}");
    }
}

/// <summary>Puts the slot's cat on the field for free, unless it is there already.</summary>
public sealed class PartySpawner : BattleAction
{
    private readonly int _slotId;
    private readonly Vector2 _position;

    protected override void Execute()
    {
        if (Units.FindParty(_slotId) is null && Battle.GetCharacter(_slotId) is { } party)
            PartyUnit.Create(party.SpecForm, _position, _slotId, Vector2.Zero, useSkill: false);
    }
}

public sealed class PartyAnimator : BattleAction
{
    private readonly int _slotId;
    private readonly string _animationName = "";
    private readonly int _priority;
    private readonly bool _loop;

    protected override void Execute() =>
        (Units.FindParty(_slotId)?.Controller as FlipbookUnitController)?.TryPlayMotion(_animationName, _priority, _loop);
}

public sealed class SetAnimatorPriority : BattleAction
{
    private readonly int _slotId;
    private readonly int _priority;

    protected override void Execute() => (Units.FindParty(_slotId)?.Controller as FlipbookUnitController)?.SetPriority(_priority);
}

/// <summary>Moves every cat to one point and stops it.</summary>
public sealed class MovingParty : BattleAction
{
    private readonly float _x;
    private readonly float _y;

    protected override void Execute()
    {
        foreach (var cat in TutorialHelper.FindCats())
            (cat.Object.LocalPosition, cat.Velocity) = (new Vector3(_x, _y, 0), Vector2.Zero);
    }
}

/// <summary>Heals the enemies and removes the cats, so that a strike can be tried again.</summary>
public sealed class RetryStrike : BattleAction
{
    private const double Pause = 0.5;

    private readonly GameObjectContainer _healEffectPrefab = new();

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        TutorialHelper.HealEnemies(_healEffectPrefab);
        TutorialHelper.KillParties();
        yield return Wait.Seconds(Pause);
    }
}

/// <summary>Revives a fallen ship and starts the current wave over.</summary>
public sealed class RetryWave : BattleAction
{
    protected override void Execute()
    {
        var wasPaused = Battle.BattleTime.IsPausedBy(PauseCause.Tutorial);
        if (DefenseLineUnit.Instance is { Life: < 1 } ship)
        {
            TutorialHelper.HealShip();
            ship.Object.ActiveSelf = true;
            Battle.SetDefenseLineLifeLabel(ship.Life, ship.TotalLife);
            Battle.ContinueForCommon();
        }
        Battle.RetryWave();
        BattleData.Instance.ClearDeadFixedEnemy();
        if (wasPaused)
            Battle.BattleTime.Pause(PauseCause.Tutorial);
    }
}

/// <summary>While the waves are locked, no enemy enters on schedule and the wave cannot end.</summary>
public sealed class WaveLocker : BattleAction
{
    private readonly bool _isUnlock;

    protected override void Execute() => Battle.WaveManager.Locked = !_isUnlock;
}

public sealed class UnitDetailLocker : BattleAction
{
    private readonly bool _isUnlock;

    protected override void Execute() => BattleUnitDetail.IsLocked = !_isUnlock;
}

/// <summary>Speeds the battle up. The duration is in game time, which is sped up too.</summary>
public sealed class FastForward : BattleAction
{
    private readonly float _speed;
    private readonly float _duration;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        Battle.TimeScaleManager.initialTime = _speed;
        yield return Wait.For(Until(() => Game.Current.Time.Game - ExecutedTime >= _duration));
        Battle.TimeScaleManager.initialTime = 1;
    }
}

/// <summary>Creates a zone on the field in which a flying cat keeps its speed, so that it cannot land there.</summary>
public sealed class NoTrespassing : BattleAction
{
    public readonly Vector2 leftTop;
    public readonly Vector2 rightBottom;

    /// <summary>The lowest and the highest speed that the zone holds.</summary>
    public readonly Vector2 targetSpeed;

    private string Name => $"NoTrespassing_{id}";

    protected override void Execute()
    {
        if (Units.Object.Find(Name) is not null)
            return;
        var zone = new GameObject(Name, Units.Object) { Layer = Consts.NoTrespassingLayer };
        var area = zone.Add<BoxCollider>();
        (area.IsTrigger, area.Size, area.Offset) = (true, Vector2.Abs(rightBottom - leftTop), (leftTop + rightBottom) / 2);
        var keeper = zone.Add<Battles.NoTrespassing>();
        (keeper.minSpeed, keeper.maxSpeed) = (targetSpeed.X, targetSpeed.Y);
    }
}

public sealed class NoTrespassingReleased : BattleAction
{
    protected override void Execute() => Units.Object.AllInChildren<Battles.NoTrespassing>().ForEach(zone => zone.Object.Destroy());
}

/// <summary>Takes a snapshot of the battle the first time, and restores it every later time. A group shares one snapshot.</summary>
public sealed class Memorizer : BattleAction
{
    private readonly string _group = "";

    public bool IsGroup => _group.Length > 0;

    protected override void Execute()
    {
        var snapshots = ScenarioState.Current.Snapshots;
        object key = IsGroup ? _group : id;
        if (snapshots.TryGetValue(key, out var snapshot))
            snapshot.Restore();
        else
            snapshots[key] = new BattleSnapshot(Battle);
    }
}
