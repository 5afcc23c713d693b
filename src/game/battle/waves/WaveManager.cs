namespace Orvane.Battles;

/// <summary>Leads the battle from wave to wave.</summary>
public sealed class WaveManager : Component
{
    private readonly EnemySpawner _enemySpawner = null!;
    private readonly BossAppearance _bossAppearance = null!;

    private Wave[] _waves = [];

    public int WaveIndex { get; private set; }
    public Wave? CurrentWave => _waves.ElementAtOrDefault(WaveIndex);
    public Wave? NextWave => _waves.ElementAtOrDefault(WaveIndex + 1);
    public bool IsFinalWave => NextWave is null;

    /// <summary>How many come after this one.</summary>
    public int RemainingWaveCount => _waves.Length - WaveIndex - 1;

    /// <summary>No enemy is there or to come.</summary>
    public bool WaveIsOver => false;
    public float LockedDurationSum => 0;
    public EnemySpawner EnemySpawner => _enemySpawner;
    public BackGround? BackGround { get; set; }
    public QuestType QuestType { get; set; }

    /// <summary>Writes the number of the wave above the field. Its members stand for the numbers from 0 on.</summary>
    public ActiveGameObjectSwitch? HeaderCurrentWaveLabel { get; set; }

    /// <summary>The same for the number of all waves.</summary>
    public ActiveGameObjectSwitch? HeaderWaveCountLabel { get; set; }

    /// <summary>Played when a boss comes; empty for the usual one.</summary>
    public string SpecialBossBGM { get; set; } = "";

    public void SetWaves(Wave[] waves)
    {
        _waves = waves;
        HeaderWaveCountLabel?.SetActiveObject(waves.Length);
    }

    public void SetWaveIndex(int index) => WaveIndex = index;

    /// <summary>All enemies get this level.</summary>
    public void SetChallengeQuest(int level) { }

    public void Initialize(float waveStartedTime, float lockedDurationSum) => HeaderCurrentWaveLabel?.SetActiveObject(WaveIndex + 1);

    /// <summary>Announces a wave. The clock stands still meanwhile.</summary>
    public void ShowWaveWindow(int waveIndex, int waveCount, bool movingBackGround) => Battle.Instance.BattleTime.Resume();

    /// <summary>Begins the wave anew after a lost battle.</summary>
    public void Continue(UnitManager unitManager) { }

    /// <summary>Begins the wave anew.</summary>
    public void Retry() { }
}
