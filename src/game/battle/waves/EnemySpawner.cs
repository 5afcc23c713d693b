namespace Orvane.Battles;

/// <summary>Brings the enemies of the present wave.</summary>
public sealed class EnemySpawner : Component
{
    /// <summary>Where enemies come from, lane by lane.</summary>
    private readonly GameObject[] _lanePositions = null!;

    public float CurrentWaveStartedTime => 0;
    public int RemainingCountOfFixedEnemyInCurrentWave => 0;

    /// <param name="instanceId">Of an enemy that the chapter has placed; -1 for any other.</param>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, int lane, int instanceId) =>
        lane >= 0 && lane < _lanePositions.Length
            ? CreateEnemy(form, level, _lanePositions[lane].Position.X, _lanePositions[lane].Position.Y, instanceId)
            : null;

    /// <inheritdoc cref="CreateEnemy(EnemySpecForm, int, int, int)"/>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, float x, float y, int instanceId) => null;
}
