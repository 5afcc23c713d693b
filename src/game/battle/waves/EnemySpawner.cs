namespace Orvane.Battles;

/// <summary>
/// Spawns the current wave's enemies: fixed enemies at their time or after others are defeated, random enemies repeatedly. Only the
/// master creates them, but every client tracks the schedule.
/// </summary>
public sealed class EnemySpawner : Component
{
    private const float ShortestWait = 0.8f;

    /// <summary>Seconds between checks of a carrying enemy's life.</summary>
    private const float LifeCheckInterval = 0.1f;

    /// <summary>The spawn position of each lane.</summary>
    private readonly GameObject[] _lanePositions = null!;

    /// <summary>Random spawns that start with the next wave.</summary>
    private readonly List<IEnumerator<Wait>> _waitingSpawnAbilities = [];

    /// <summary>The wave's running random and delayed spawns. They end with the wave.</summary>
    private readonly List<Routine> _currentSpawnAbilities = [];

    /// <summary>Fixed enemies scheduled by time, latest first.</summary>
    private readonly List<Wave.FixedEnemy> _fixedEnemyTimeOrderTasks = [];

    /// <summary>Fixed enemies that spawn after others are defeated, with the ids that they still wait for.</summary>
    private readonly Dictionary<Wave.FixedEnemy, HashSet<int>> _fixedEnemyDeadWaiterTasks = [];

    /// <summary>The fixed enemies of this wave that were due, including those skipped as already defeated.</summary>
    private readonly HashSet<int> _createdFixedEnemyInstanceIds = [];

    /// <summary>Damage carried over a continue, by instance id.</summary>
    private readonly Dictionary<int, int> _remainingFixedEnemyDamageCounts = [];

    private Wave? _currentWave;

    /// <summary>Seconds of the wave's schedule that a continue has left out.</summary>
    private float _skippedTime;

    /// <summary>The full life of the enemy that carries the spawner. The battle's own spawner has no such enemy.</summary>
    private int _maxLife;

    /// <summary>Overrides the level of all enemies unless it is 0.</summary>
    public int ChallengeLevel { get; private set; }

    public bool HasCurrentWave => _currentWave is not null;
    public float CurrentWaveStartedTime { get; private set; }

    /// <summary>The position in the wave's schedule, in seconds. It does not advance while the wave is locked.</summary>
    public float ElapsedTime =>
        Battle.Instance.BattleTime.ElapsedTime - CurrentWaveStartedTime - Battle.Instance.WaveManager.LockedDuration + _skippedTime;

    public int RemainingCountOfFixedEnemyInCurrentWave =>
        _currentWave is { } wave ? Math.Max(0, wave.fixedEnemies.Length - _createdFixedEnemyInstanceIds.Count) : 0;

    public static int GetRandomLane() => Game.Current.Random.Next(Consts.EnemyLaneCount);

    public Wave.FixedEnemy? FindFixedEnemy(int instanceId) =>
        _currentWave?.fixedEnemies.FirstOrDefault(enemy => enemy.instanceId == instanceId);

    public void SetChallengeLevel(int level) => ChallengeLevel = level;

    /// <summary>Sets both the full and the current life of the enemy that carries the spawner.</summary>
    public void SetLife(int value)
    {
        _maxLife = value;
        if (Object.Get<EnemyUnit>() is { } carrier)
            carrier.IncreaseLife(value - carrier.Life);
    }

    /// <summary>Prepares a repeated spawn in random lanes, which the next <see cref="SetWave"/> starts.</summary>
    /// <param name="threshold">The life fraction to which a carrying enemy must fall before the delay begins.</param>
    public void AddRandomEnemySpawnAbility(Enemy enemy, float interval, float delay, float threshold) =>
        _waitingSpawnAbilities.Add(SpawnRepeatedly(enemy, interval, delay, threshold));

    public void SetWave(Wave wave, float waveStartedTime)
    {
        _fixedEnemyDeadWaiterTasks.Clear();
        _createdFixedEnemyInstanceIds.Clear();
        _currentWave = wave;
        _skippedTime = 0;
        CurrentWaveStartedTime = waveStartedTime;

        _fixedEnemyTimeOrderTasks.Clear();
        _fixedEnemyTimeOrderTasks.AddRange(
            wave.fixedEnemies.Where(enemy => enemy.appearTime >= 0).OrderByDescending(enemy => enemy.appearTime));
        foreach (var enemy in wave.fixedEnemies.Where(enemy => enemy.deadInstanceIds.Length > 0))
            _fixedEnemyDeadWaiterTasks[enemy] = [.. enemy.deadInstanceIds];
        foreach (var random in wave.randomSpawnEnemies)
            AddRandomEnemySpawnAbility(random.enemy, random.interval, random.delay, random.maxThresholdSpawnerDamageRate);

        foreach (var spawning in _currentSpawnAbilities)
            spawning.Stop();
        _currentSpawnAbilities.Clear();
        _currentSpawnAbilities.AddRange(_waitingSpawnAbilities.Select(Start));
        _waitingSpawnAbilities.Clear();
    }

    /// <param name="instanceId">The id of a fixed enemy, or -1.</param>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, int lane, int instanceId) =>
        lane >= 0 && lane < _lanePositions.Length
            ? CreateEnemy(form, level, _lanePositions[lane].Position.X, _lanePositions[lane].Position.Y, instanceId)
            : null;

    /// <inheritdoc cref="CreateEnemy(EnemySpecForm, int, int, int)"/>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, float x, float y, int instanceId)
    {
        if (BattleData.Instance.IsDeadFixedEnemy(instanceId) || !Netplay.Client.IsMaster)
            return null;
        if (ChallengeLevel != 0)
            level = ChallengeLevel;
        var damageCount = _remainingFixedEnemyDamageCounts.GetValueOrDefault(instanceId);
        var unit = EnemyUnit.Create(form, x, y, level, instanceId, damageCount, EnemyUnit.NoneParentViewId);
        if (unit is null)
            return null;
        // Children start undamaged: the parent's carried-over damage would defeat them at once.
        foreach (var child in form.Childen)
            EnemyUnit.Create(child, x + child.childPosition.X, y + child.childPosition.Y, level, instanceId, 0, unit.NetplayView.ViewId);
        return unit;
    }

    /// <summary>Schedules the enemies that were waiting for this enemy's defeat.</summary>
    public void ExecuteDeadWaiterTasks(int instanceId) => ExecuteDeadWaiterTasks(instanceId, skippedTime: 0);

    /// <summary>
    /// Call after restarting the wave. Removes all enemies so that they respawn on schedule with the damage they had taken. Defeated
    /// enemies stay defeated, and the schedule continues at the first enemy still to come.
    /// </summary>
    public void Continue(UnitManager unitManager)
    {
        _remainingFixedEnemyDamageCounts.Clear();
        foreach (var enemy in unitManager.FindEnemies())
        {
            if (enemy is { InstanceID: >= 0, IsChild: false })
                _remainingFixedEnemyDamageCounts[enemy.InstanceID] = enemy.DamageCount;
            enemy.Destroy(0, isContinue: true);
        }
        _skippedTime = _currentWave is { } wave ? FindNextTime(wave) : 0;
        foreach (var instanceId in BattleData.Instance.DeadFixedEnemyInstances)
            ExecuteDeadWaiterTasks(instanceId, _skippedTime);
    }

    protected override void OnFirstFrame() => UnitManager.Instance!.OnEnemyDead.Add(ExecuteDeadWaiterTasks);

    protected override void OnFrame()
    {
        // Under a banner, rounding may put the clock just past the start of the wave.
        if (_currentWave is not { } wave || Battle.Instance.BattleTime.IsPause)
            return;
        while (_fixedEnemyTimeOrderTasks is [.., var next] && next.appearTime * wave.duration < ElapsedTime)
        {
            _fixedEnemyTimeOrderTasks.RemoveAt(_fixedEnemyTimeOrderTasks.Count - 1);
            CreateOnce(next);
        }
    }

    private static float Shorten(float seconds) => seconds * float.Lerp(ShortestWait, 1, Game.Current.Random.NextSingle());

    /// <summary>The time in a restarted wave at which the first undefeated enemy is due, or the wave's duration if there is none.</summary>
    private static float FindNextTime(Wave wave)
    {
        var data = BattleData.Instance;
        return wave.fixedEnemies.Where(enemy => !data.IsDeadFixedEnemy(enemy.instanceId)).Select(TimeOf).DefaultIfEmpty(1).Min()
            * wave.duration;

        float TimeOf(Wave.FixedEnemy enemy)
        {
            var time = enemy.appearTime >= 0 ? enemy.appearTime : 1;
            var isAwaited = enemy.deadInstanceIds.Length > 0 && Array.TrueForAll(enemy.deadInstanceIds, data.IsDeadFixedEnemy);
            return isAwaited ? Math.Min(time, enemy.deadInterval) : time;
        }
    }

    private void ExecuteDeadWaiterTasks(int instanceId, float skippedTime)
    {
        if (instanceId < 0)
            return;
        foreach (var (enemy, awaited) in _fixedEnemyDeadWaiterTasks)
        {
            awaited.Remove(instanceId);
            if (awaited.Count > 0)
                continue;
            _fixedEnemyDeadWaiterTasks.Remove(enemy);
            _currentSpawnAbilities.Add(Start(CreateLater(enemy, enemy.deadInterval * _currentWave!.duration - skippedTime)));
        }
    }

    private void CreateOnce(Wave.FixedEnemy enemy)
    {
        if (_createdFixedEnemyInstanceIds.Add(enemy.instanceId))
            CreateEnemy(enemy.enemy.SpecForm, enemy.enemy.Level, enemy.lane, enemy.instanceId);
    }

    private IEnumerator<Wait> CreateLater(Wave.FixedEnemy enemy, float seconds)
    {
        yield return new WaitForBattleTime(seconds);
        yield return Wait.While(() => Battle.Instance.BattleTime.IsPause);
        CreateOnce(enemy);
    }

    /// <summary>A spawn is skipped while the field is full or the clock is paused.</summary>
    private IEnumerator<Wait> SpawnRepeatedly(Enemy enemy, float interval, float delay, float threshold)
    {
        while (Object.Get<EnemyUnit>() is { } carrier && carrier.Life > threshold * _maxLife)
            yield return new WaitForBattleTime(LifeCheckInterval);
        yield return new WaitForBattleTime(Shorten(delay));
        while (true)
        {
            if (Battle.Instance.BattleTime is { IsStarted: true, IsPause: false }
                && UnitManager.Instance!.EnemyCount <= Consts.MaxEnemySpawnCount)
                CreateEnemy(enemy.SpecForm, enemy.Level, GetRandomLane(), instanceId: -1);
            yield return FeverManager.WaitForFixedTimeSecondsExceptFeverTime(Shorten(interval));
        }
    }
}
