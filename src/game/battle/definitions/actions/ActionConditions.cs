using System.Numerics;
using Orvane.Battles;

namespace Orvane.ActionConditions;

/// <summary>The enemy has been in the field for longer.</summary>
public sealed class Duration : ActionConditionForm
{
    private readonly float _duration;

    public override bool IsTrue(ActionPattern pattern) => IBattle.Instance.ElapsedTime - pattern.EnemyUnit.CreateTime > _duration;
}

/// <summary>The enemy has been in the field for longer than the pattern's rest lasts.</summary>
public sealed class DurationInterval : ActionConditionForm
{
    public override bool IsTrue(ActionPattern pattern) => IBattle.Instance.ElapsedTime - pattern.EnemyUnit.CreateTime > pattern.Interval;
}

/// <summary>The enemy has less than a quarter of its life left, or has not.</summary>
public sealed class Dying : ActionConditionForm
{
    private readonly bool _isDying;

    public override bool IsTrue(ActionPattern pattern) => pattern.EnemyUnit.LifeRate < Consts.DyingLifeRate == _isDying;
}

/// <summary>So many units are in the field.</summary>
public abstract class UnitExistance : ActionConditionForm
{
    protected readonly bool _isAll;
    protected readonly BossRank _bossRank;
    private readonly int _minCount = 1;
    private readonly int _maxCount = int.MaxValue;

    public sealed override bool IsTrue(ActionPattern pattern) => Count(IBattle.Instance) is var count && count >= _minCount && count <= _maxCount;

    protected abstract int Count(IBattle battle);
}

public sealed class EnemyExistance : UnitExistance
{
    protected override int Count(IBattle battle) => _isAll ? battle.EnemyCount : battle.GetEnemyBossCount(_bossRank);
}

/// <summary>The ship is the only boss among them.</summary>
public sealed class PartyExistance : UnitExistance
{
    protected override int Count(IBattle battle) =>
        _isAll || _bossRank == BossRank.Junior ? battle.PartyJuniorCount : battle.DefenseLine is null ? 0 : 1;
}

/// <summary>The enemy is within a part of the field.</summary>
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

/// <summary>A cat that has landed, or the ship, is near.</summary>
public sealed class NearestParty : ActionConditionForm
{
    private readonly float _distance;

    public override bool IsTrue(ActionPattern pattern) =>
        IBattle.Instance is { IsPlay: true } battle
        && battle.FindPartiesByDistance(pattern.EnemyUnit.Object.Position, _distance, ignoreZ: false)
            .Any(party => party.State == UnitStateType.Combat || party.IsDefenseLine);
}

/// <summary>The enemy could attack somebody, or nobody.</summary>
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
