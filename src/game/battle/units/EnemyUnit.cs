using Orvane.Assets;

namespace Orvane.Battles;

/// <summary>Whoever comes down the field to the ship.</summary>
public abstract class EnemyUnit : Unit, IEnemyUnit
{
    public override CharacterType Type => CharacterType.Enemy;
    public override ICharacter Character => Enemy;
    public override UnitStateType State => UnitStateType.Combat;
    public override BossRank BossRank => form?.bossRank ?? BossRank.Junior;
    public override int ClassificationId => 20000 + (form?.id ?? 0);

    public Enemy Enemy { get; protected set; } = new();

    /// <summary>Names an enemy that the chapter has placed; -1 for any other.</summary>
    public int InstanceID { get; protected set; } = -1;

    /// <summary>A cat in flight has struck the enemy; it brings the enemy.</summary>
    public Signal<IUnit> OnStriked { get; } = new();

    public abstract IReadOnlyList<ActionPattern> ValidActionPatterns { get; }

    public abstract bool ExecuteActionPattern(ActionPattern pattern);
    public abstract void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished);
    public abstract void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property);
    public abstract GameObject? CreateBarrier(float radius);
    public abstract void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect);
    public abstract void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect);
}
