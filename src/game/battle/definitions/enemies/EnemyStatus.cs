namespace Orvane;

/// <summary>The combat values of an enemy.</summary>
public sealed class EnemyStatus : UnitStatus
{
    /// <summary>Money dropped on defeat.</summary>
    public int money;

    /// <summary>Placeholder for an enemy that has no status yet.</summary>
    public static EnemyStatus Default => new();
}
