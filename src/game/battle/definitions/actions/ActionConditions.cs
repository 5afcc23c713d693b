using System.Numerics;
using Orvane.Battles;

namespace Orvane.ActionConditions;

/// <summary>True once the enemy has been on the field for longer than the given duration.</summary>
public sealed class Duration : ActionConditionForm
{
    private readonly float _duration;

    public override bool IsTrue(ActionPattern pattern) => IBattle.Instance.ElapsedTime - pattern.EnemyUnit.CreateTime > _duration;
}

/// <summary>True once the enemy has been on the field for longer than the pattern's cooldown.</summary>
public sealed class DurationInterval : ActionConditionForm
{
    public override bool IsTrue(ActionPattern pattern) => IBattle.Instance.ElapsedTime - pattern.EnemyUnit.CreateTime > pattern.Interval;
}

/// <summary>Tests whether the enemy is below a quarter of its life (or, if configured, is not).</summary>
public sealed class Dying : ActionConditionForm
{
    private readonly bool _isDying;

    public override bool IsTrue(ActionPattern pattern) => pattern.EnemyUnit.LifeRate < Consts.DyingLifeRate == _isDying;
}

/// <summary>True when the number of matching units on the field is within a range.</summary>
public abstract class UnitExistance : ActionConditionForm
{
    protected readonly bool _isAll;
    protected readonly BossRank _bossRank;
    private readonly int _minCount = 1;
    private readonly int _maxCount = int.MaxValue;

    public sealed override bool IsTrue(ActionPattern pattern) =>
        Count(IBattle.Instance) is var count && count >= _minCount && count <= _maxCount;

    protected abstract int Count(IBattle battle);
}

public sealed class EnemyExistance : UnitExistance
{
    protected override int Count(IBattle battle) => _isAll ? battle.EnemyCount : battle.GetEnemyBossCount(_bossRank);
}

/// <summary>Counts the player's units, of which only the ship has boss rank.</summary>
public sealed class PartyExistance : UnitExistance
{
    protected override int Count(IBattle battle) =>
        _isAll || _bossRank == BossRank.Junior ? battle.PartyJuniorCount : battle.DefenseLine is null ? 0 : 1;
}

/// <summary>True when the enemy is inside a rectangle.</summary>
public sealed class EnemyPosition : ActionConditionForm
{
    private readonly Vector2 _minPosition;
    private readonly Vector2 _maxPosition;

    public override bool IsTrue(ActionPattern pattern)
    {
        var position = pattern.EnemyUnit.Object.LocalPosition;
        return position.X >= _minPosition.X && position.X <= _maxPosition.X && position.Y >= _minPosition.Y && position.Y <= _maxPosition.Y;
    }
}

public sealed class HazardWallExistance : ActionConditionForm
{
    private readonly int _minCount = 1;
    private readonly int _maxCount = int.MaxValue;

    public override bool IsTrue(ActionPattern pattern) =>
        IBattle.Instance.HazardWallCount is var count && count >= _minCount && count <= _maxCount;
}

/// <summary>True when a landed cat or the ship is within the given distance.</summary>
public sealed class NearestParty : ActionConditionForm
{
    private readonly float _distance;

    public override bool IsTrue(ActionPattern pattern) =>
        IBattle.Instance is { IsPlay: true } battle
        && battle.FindPartiesByDistance(pattern.EnemyUnit.Object.Position, _distance, ignoreZ: false)
            .Any(party => party.State == UnitStateType.Combat || party.IsDefenseLine);
}

/// <summary>Tests whether the enemy has a target in attack range (or, if configured, has none).</summary>
public sealed class PartyExistanceInAttackTriggerRange : ActionConditionForm
{
    private readonly bool _isExistance;

    public override bool IsTrue(ActionPattern pattern) =>
        pattern.EnemyUnit is var enemy && enemy.GetAttackTargets(enemy.Enemy.SpecForm.combatAttackIsAreaBlast).Count > 0 == _isExistance;
}

public sealed class RemainingLife : ActionConditionForm
{
    private readonly float _minLifeRate;
    private readonly float _maxLifeRate;

    public override bool IsTrue(ActionPattern pattern) =>
        pattern.EnemyUnit.LifeRate is var rate && rate >= _minLifeRate && rate <= _maxLifeRate;
}
