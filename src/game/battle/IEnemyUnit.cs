using Orvane.Assets;

namespace Orvane.Battles;

public interface IEnemyUnit : IUnit
{
    /// <summary>Raised with this enemy when a flying cat strikes it.</summary>
    Signal<IUnit> OnStriked { get; }

    Enemy Enemy { get; }

    /// <summary>The action patterns available at the enemy's level.</summary>
    IReadOnlyList<ActionPattern> ValidActionPatterns { get; }

    /// <param name="areaBlast">True for all units in blast range, false for only the first unit in attack range.</param>
    IReadOnlyList<IUnit> GetAttackTargets(bool areaBlast);

    /// <summary>Starts the pattern at once.</summary>
    bool ExecuteActionPattern(ActionPattern pattern);

    /// <summary>Fires the launchers at each action event of the pattern's motion.</summary>
    void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished);

    void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property);

    /// <summary>Creates a barrier around the enemy that lasts until the enemy is defeated.</summary>
    GameObject? CreateBarrier(float radius);

    /// <summary>Deals an extra hit based on the striker's combat attack.</summary>
    void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect);

    /// <summary>Deals an extra hit based on the striker's magic power.</summary>
    void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect);
}
