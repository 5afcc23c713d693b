namespace Orvane;

/// <summary>The combat values of an enemy.</summary>
public sealed class EnemyStatus : UnitStatus
{
    /// <summary>What the player gets for it.</summary>
    public int money;

    /// <summary>What stands in for an enemy that has no status yet.</summary>
    public static EnemyStatus Default => new();
}
