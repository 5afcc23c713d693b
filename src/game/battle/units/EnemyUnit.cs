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

    /// <summary>Whether another enemy has ended in this very frame.</summary>
    public static bool IsSimultaneousDestruction => false;

    public abstract IReadOnlyList<ActionPattern> ValidActionPatterns { get; }

    /// <summary>The enemy's end as this player sees it. It stands in no list any more.</summary>
    /// <param name="isRemove">It made room; nobody earns anything.</param>
    public virtual void DestroyAction(bool isRemove, bool isLastEnemy, bool isLastWave) => Object.Destroy();

    /// <summary>Takes a hit, in every player's game.</summary>
    /// <param name="property">The kind of attack.</param>
    /// <param name="damageBoost">How many times its strength the hit does; it colours the number.</param>
    /// <param name="isExtra">It comes on top of another hit; its number stands higher.</param>
    public virtual void ExecuteDamage(
        BoostProperties property, int value, bool strikeAttack, float damageBoost, float knockbackAttack, bool isExtra)
    {
        var damage = Growth.Up(value * damageBoost);
        IncreaseLife(-damage);
        Controller.PlayDamagedMotion();
        CreateDamageLabel(damage, damageBoost);
    }

    public abstract bool ExecuteActionPattern(ActionPattern pattern);
    public abstract void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished);
    public abstract void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property);
    public abstract GameObject? CreateBarrier(float radius);
    public abstract void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect);
    public abstract void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect);
}
