namespace Orvane;

/// <summary>Enemies that come one after the other.</summary>
public sealed class Wave
{
    /// <summary>In seconds.</summary>
    public readonly float duration;
    public readonly FixedEnemy[] fixedEnemies = [];
    public readonly RandomEnemy[] randomSpawnEnemies = [];

    /// <summary>One number for an enemy at a level.</summary>
    public static int GetEnemyUniqueKey(Enemy enemy) => enemy.Id * 1000 + enemy.Level;

    public sealed class FixedEnemy
    {
        public readonly Enemy enemy = new();

        /// <summary>Tells it from all others of its chapter.</summary>
        public readonly int instanceId;

        /// <summary>0 to 8, from left to right.</summary>
        public readonly int lane;

        /// <summary>How long after the end of the others it comes, as a share of the wave.</summary>
        public readonly float deadInterval;

        /// <summary>Those who must have ended before it comes.</summary>
        public readonly int[] deadInstanceIds = [];

        /// <summary>When it comes, as a share of the wave.</summary>
        public readonly float appearTime;
        public readonly int pickupOrderId;
    }

    /// <summary>An enemy that comes again and again.</summary>
    public sealed class RandomEnemy
    {
        public readonly Enemy enemy = new();
        public readonly float interval;
        public readonly float delay;
        public readonly float maxThresholdSpawnerDamageRate = 1;
    }
}
