using Orvane.Assets;

namespace Orvane.Battles;

public interface IEnemyUnit : IUnit
{
    /// <summary>A cat in flight has struck the enemy; it brings the enemy.</summary>
    Signal<IUnit> OnStriked { get; }

    Enemy Enemy { get; }

    /// <summary>What the enemy can do, by its level.</summary>
    IReadOnlyList<ActionPattern> ValidActionPatterns { get; }

    /// <param name="areaBlast">Everybody within the blast's reach, not only the first one in the way.</param>
    IReadOnlyList<IUnit> GetAttackTargets(bool areaBlast);

    /// <summary>Starts the pattern at once.</summary>
    bool ExecuteActionPattern(ActionPattern pattern);

    /// <summary>Fires at each action of the pattern's motion.</summary>
    void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished);

    void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property);

    /// <summary>Puts a barrier of that radius around the enemy, for as long as it lives.</summary>
    GameObject? CreateBarrier(float radius);

    /// <summary>Adds a blow as strong as the striking unit's combat attack.</summary>
    void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect);

    /// <summary>Adds a blow as strong as the striking unit's magic.</summary>
    void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect);
}
