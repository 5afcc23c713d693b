namespace Orvane;

/// <summary>One wave of a battle: the enemies that spawn in it and their timing.</summary>
public sealed class Wave
{
    /// <summary>In seconds.</summary>
    public readonly float duration;
    public readonly FixedEnemy[] fixedEnemies = [];
    public readonly RandomEnemy[] randomSpawnEnemies = [];

    /// <summary>A key that identifies an enemy and its level.</summary>
    public static int GetEnemyUniqueKey(Enemy enemy) => enemy.Id * 1000 + enemy.Level;

    public sealed class FixedEnemy
    {
        public readonly Enemy enemy = new();

        /// <summary>Unique within the chapter.</summary>
        public readonly int instanceId;

        /// <summary>0 to 8, from left to right.</summary>
        public readonly int lane;

        /// <summary>
        /// Spawn delay after the enemies in <see cref="deadInstanceIds"/> have died, as a fraction of the wave's duration.
        /// </summary>
        public readonly float deadInterval;

        /// <summary>Enemies that must be dead before this one spawns.</summary>
        public readonly int[] deadInstanceIds = [];

        /// <summary>Spawn time, as a fraction of the wave's duration.</summary>
        public readonly float appearTime;
        public readonly int pickupOrderId;
    }

    /// <summary>An enemy that spawns repeatedly.</summary>
    public sealed class RandomEnemy
    {
        public readonly Enemy enemy = new();
        public readonly float interval;
        public readonly float delay;
        public readonly float maxThresholdSpawnerDamageRate = 1;
    }
}
