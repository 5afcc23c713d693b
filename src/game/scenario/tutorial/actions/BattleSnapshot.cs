/*
 * Field initializers read the battle's state at construction, and Restore writes it back. Clock,
 * money and launcher parameters come first; then each captured unit is looked up among those
 * present, or recreated if it is a lost enemy, before its life, position and freeze time are set.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.ScenarioActions;

/// <summary>The money, launchers, clock and units of a battle at one moment.</summary>
internal sealed class BattleSnapshot(Battle battle)
{
    private readonly int _money = battle.Energy.Money;
    private readonly float _elappsedTime = battle.BattleTime.ElapsedTime;
    private readonly Dictionary<int, BattleEnergy.UnitCreator.Parameter> _unitCreaterParameterMap = battle.Energy.GetParameterMap();

    private readonly List<Entry> _units = battle.UnitManager.FindAll()
        .ConvertAll(unit => new Entry(unit, unit.Life, unit.Object.LocalPosition, unit.UnitStateManager.FreezedTime));

    /// <summary>Defeated enemies return with instance id -1; lost cats do not. Newer units stay. The ship heals fully.</summary>
    public void Restore()
    {
        // The time since the capture is added as pausing time: captured at 12 and now at 20, it
        // adds 8.
        battle.BattleTime.AddPausingTime(battle.BattleTime.ElapsedTime - _elappsedTime);
        battle.Energy.SetMoney(_money, immediately: true);
        battle.Energy.SetParameterMap(_unitCreaterParameterMap);

        var present = battle.UnitManager.FindAll();
        for (var i = 0; i < _units.Count; i++)
        {
            var entry = _units[i];
            if ((present.Contains(entry.Unit) ? entry.Unit : Recreate(entry.Unit)) is not { } unit)
                continue;
            // Keeps the replacement, so a later Restore finds the recreated enemy instead of
            // creating another.
            _units[i] = entry with { Unit = unit };
            // IncreaseLife takes a difference: captured at 300 and now at 120, it gets 180; a unit
            // that gained life gets a negative number.
            unit.IncreaseLife((unit.IsDefenseLine ? unit.TotalLife : entry.Life) - unit.Life);
            unit.Object.LocalPosition = entry.Position;
            unit.UnitStateManager.FreezedTime = entry.FreezedTime;
        }
    }

    private static EnemyUnit? Recreate(Unit lost) => lost is EnemyUnit enemy
        ? EnemyUnit.Create(enemy.Form!, 0, 0, enemy.Enemy.Level, instanceId: -1, damageCount: 0, EnemyUnit.NoneParentViewId)
        : null;

    private sealed record Entry(Unit Unit, int Life, Vector3 Position, float FreezedTime);
}
