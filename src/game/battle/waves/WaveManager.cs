using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Leads the battle from wave to wave. The master decides when one is over; every player sees the announcements. The lock holds the
/// waves for the first lesson: nobody appears by the clock, and no wave ends.
/// </summary>
public sealed class WaveManager : Component
{
    private const float NotArmed = -1;

    private readonly WaveWindow _waveWindow = null!;
    private readonly EnemySpawner _enemySpawner = null!;
    private readonly BossAppearance _bossAppearance = null!;

    private Wave[] _waves = [];
    private bool _locked;
    private float _lockedTime;

    /// <summary>Seconds that past locks of this wave have taken.</summary>
    private float _lockedDurationSum;

    /// <summary>The moment of the battle clock after which the wave counts as over.</summary>
    private float _willChangeWaveTime = NotArmed;

    public int WaveIndex { get; private set; }
    public Wave? CurrentWave => _waves.ElementAtOrDefault(WaveIndex);
    public Wave? NextWave => _waves.ElementAtOrDefault(WaveIndex + 1);
    public bool IsFinalWave => NextWave is null;

    /// <summary>How many come after this one.</summary>
    public int RemainingWaveCount => Math.Max(0, _waves.Length - WaveIndex - 1);

    /// <summary>
    /// Whether no enemy is there or to come. Between two waves a moment passes first; whoever appears in it keeps the wave going.
    /// </summary>
    public bool WaveIsOver
    {
        get
        {
            if (Locked || !_enemySpawner.HasCurrentWave)
                return false;
            if (_enemySpawner.RemainingCountOfFixedEnemyInCurrentWave > 0 || UnitManager.Instance!.EnemyCount > 0)
            {
                _willChangeWaveTime = NotArmed;
                return false;
            }
            if (_willChangeWaveTime >= 0)
                return _willChangeWaveTime < Now;
            _willChangeWaveTime = Now + (IsFinalWave ? 0 : Consts.WaveIdleTime);
            return false;
        }
    }

    public bool Locked
    {
        get => _locked;
        set
        {
            if (_locked == value)
                return;
            _lockedDurationSum = LockedDuration;
            _lockedTime = Now;
            _locked = value;
        }
    }

    /// <summary>With the lock that is on now.</summary>
    public float LockedDuration => _lockedDurationSum + (_locked ? Now - _lockedTime : 0);
    public float LockedDurationSum => _lockedDurationSum;

    public EnemySpawner EnemySpawner => _enemySpawner;
    public BackGround? BackGround { get; set; }
    public QuestType QuestType { get; set; }

    /// <summary>Writes the number of the wave above the field. Its members stand for the numbers from 0 on.</summary>
    public ActiveGameObjectSwitch? HeaderCurrentWaveLabel { get; set; }

    /// <summary>The same for the number of all waves.</summary>
    public ActiveGameObjectSwitch? HeaderWaveCountLabel { get; set; }

    /// <summary>Where the number of the wave stands.</summary>
    public GameObject? HeaderWaveLabel => HeaderCurrentWaveLabel?.Object;

    /// <summary>Played when a boss comes; empty for the usual one.</summary>
    public string SpecialBossBGM { get; set; } = "";

    private static float Now => Battle.Instance.BattleTime.ElapsedTime;

    public void SetWaves(Wave[] waves)
    {
        _waves = [.. waves];
        HeaderWaveCountLabel?.SetActiveObject(waves.Length);
    }

    public void SetWaveIndex(int index) => WaveIndex = index;

    /// <summary>All enemies get this level.</summary>
    public void SetChallengeQuest(int level) => _enemySpawner.ChallengeLevel = level;

    /// <summary>Calls back when the announcement of the next wave is over, once.</summary>
    public void SetFinishedHandler(Action finished) => _waveWindow.OnFinished = finished;

    /// <param name="waveStartedTime">When the present wave began on the battle clock.</param>
    /// <param name="lockedDurationSum">How long it was locked since.</param>
    public void Initialize(float waveStartedTime, float lockedDurationSum)
    {
        TellOthers(movingBackGround: false);
        Begin(waveStartedTime);
        _lockedDurationSum = lockedDurationSum;
        HeaderCurrentWaveLabel?.SetActiveObject(WaveIndex + 1);
        if (Battle.Instance.IsRestored && BattleData.Instance.IsContinue)
            _enemySpawner.Continue(UnitManager.Instance!);
    }

    /// <summary>Begins the wave anew after a lost battle.</summary>
    public void Continue(UnitManager unitManager)
    {
        _waveWindow.Show(Consts.WaveWindowDuration, WaveIndex, _waves.Length);
        TellOthers(movingBackGround: false);
        Begin(Now);
        _enemySpawner.Continue(unitManager);
    }

    /// <summary>Begins the wave anew.</summary>
    public void Retry() => Begin(Now);

    /// <summary>Announces a wave. The clock stands still meanwhile.</summary>
    public void ShowWaveWindow(int waveIndex, int waveCount, bool movingBackGround)
    {
        if (movingBackGround && waveIndex + 1 == waveCount)
            BackGround?.ShowFinal();
        else if (movingBackGround)
            BackGround?.ShowNext(waveIndex);
        _waveWindow.Show(Consts.WaveWindowDuration, waveIndex, waveCount);
    }

    public void ResetLocked()
    {
        if (!_locked)
            _lockedDurationSum = 0;
    }

    protected override void OnCreated()
    {
        NetplayMessageManager.Instance.SetReceivedEvent(
            13, Object, values => OnReceivedShowWaveWindow((int)values[0]!, (int)values[1]!, (bool)values[2]!));
        NetplayMessageManager.Instance.SetReceivedEvent(14, Object, values => OnReceivedShowBossWindow((int)values[0]!));
    }

    protected override void OnFrame()
    {
        if (!Netplay.Client.IsMaster || !Battle.IsReady)
            return;
        if (!WaveIsOver)
            AnnounceBoss();
        else if (!IsFinalWave)
            Advance();
    }

    private static void AnnounceBoss()
    {
        if (UnitManager.Instance!.BossAppearanceIds.TryDequeue(out var instanceId))
            NetplayMessageManager.Instance.ServePropertyTo(Audience.All, 14, instanceId);
    }

    private void Advance()
    {
        WaveIndex++;
        ShowWaveWindow(WaveIndex, _waves.Length, movingBackGround: true);
        TellOthers(movingBackGround: true);
        Begin(Now);
        HeaderCurrentWaveLabel?.SetActiveObject(WaveIndex + 1);
        BattleData.Instance.SetWaveStartTime(WaveIndex, Now);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
    }

    private void Begin(float time)
    {
        if (CurrentWave is { } wave)
            _enemySpawner.SetWave(wave, time);
        ResetLocked();
    }

    private void TellOthers(bool movingBackGround)
    {
        if (Netplay.Client.IsMaster)
            NetplayMessageManager.Instance.ServeProperty(13, WaveIndex, _waves.Length, movingBackGround);
    }

    private void OnReceivedShowWaveWindow(int waveIndex, int waveCount, bool movingBackGround)
    {
        WaveIndex = waveIndex;
        ShowWaveWindow(waveIndex, waveCount, movingBackGround);
        HeaderCurrentWaveLabel?.SetActiveObject(waveIndex + 1);
    }

    /// <summary>Only bosses that the chapter has placed are announced.</summary>
    private void OnReceivedShowBossWindow(int instanceId)
    {
        if (_waves.SelectMany(wave => wave.fixedEnemies).FirstOrDefault(enemy => enemy.instanceId == instanceId) is not { enemy: var boss })
            return;
        var level = _enemySpawner.ChallengeLevel >= 1 ? _enemySpawner.ChallengeLevel : boss.Level;
        _bossAppearance.TryShow(boss.SpecForm.displayName, level, boss.SpecForm.icon.Asset);
        if (SpecialBossBGM.Length > 0)
            MusicManager.PlayWithExp(SpecialBossBGM, loop: true);
        else if (QuestType != QuestType.Challenge)
            MusicHelper.PlayBossBGM();
    }
}
