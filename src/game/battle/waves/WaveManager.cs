using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Advances the battle from wave to wave. The master decides when a wave is over; every client shows the banners. The tutorial sets
/// <see cref="Locked"/> to stop timed spawns and keep the wave from ending.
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

    /// <summary>Total seconds of this wave's completed locks.</summary>
    private float _lockedDurationSum;

    /// <summary>The battle-clock time after which the wave counts as over.</summary>
    private float _willChangeWaveTime = NotArmed;

    public int WaveIndex { get; private set; }
    public Wave? CurrentWave => _waves.ElementAtOrDefault(WaveIndex);
    public Wave? NextWave => _waves.ElementAtOrDefault(WaveIndex + 1);
    public bool IsFinalWave => NextWave is null;

    /// <summary>The number of waves after the current one.</summary>
    public int RemainingWaveCount => Math.Max(0, _waves.Length - WaveIndex - 1);

    /// <summary>
    /// Whether no enemies remain or are scheduled. Between waves there is a short delay; an enemy that appears during it keeps the
    /// wave going.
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

    /// <summary>Total locked seconds, including the current lock.</summary>
    public float LockedDuration => _lockedDurationSum + (_locked ? Now - _lockedTime : 0);
    public float LockedDurationSum => _lockedDurationSum;

    public EnemySpawner EnemySpawner => _enemySpawner;
    public BackGround? BackGround { get; set; }
    public QuestType QuestType { get; set; }

    /// <summary>The header's current wave number; the switch has one child per number, from 0.</summary>
    public ActiveGameObjectSwitch? HeaderCurrentWaveLabel { get; set; }

    /// <summary>The header's total wave count.</summary>
    public ActiveGameObjectSwitch? HeaderWaveCountLabel { get; set; }

    public GameObject? HeaderWaveLabel => HeaderCurrentWaveLabel?.Object.Parent;

    /// <summary>The boss music, or empty for the default.</summary>
    public string SpecialBossBGM { get; set; } = "";

    private static float Now => Battle.Instance.BattleTime.ElapsedTime;

    public void SetWaves(Wave[] waves)
    {
        _waves = [.. waves];
        HeaderWaveCountLabel?.SetActiveObject(waves.Length);
    }

    public void SetWaveIndex(int index) => WaveIndex = index;

    /// <summary>Sets the level of all enemies.</summary>
    public void SetChallengeQuest(int level) => _enemySpawner.SetChallengeLevel(level);

    /// <summary>Sets a one-time callback for the end of the next wave banner.</summary>
    public void SetFinishedHandler(Action finished) => _waveWindow.OnFinished = finished;

    /// <param name="waveStartedTime">The battle-clock time at which the current wave began.</param>
    /// <param name="lockedDurationSum">Seconds for which it has been locked.</param>
    public void Initialize(float waveStartedTime, float lockedDurationSum)
    {
        SendWaveToGuests(movingBackGround: false);
        Begin(waveStartedTime);
        _lockedDurationSum = lockedDurationSum;
        HeaderCurrentWaveLabel?.SetActiveObject(WaveIndex + 1);
        if (Battle.Instance.IsRestored && BattleData.Instance.IsContinue)
            _enemySpawner.Continue(UnitManager.Instance!);
    }

    /// <summary>Restarts the wave after a continue.</summary>
    public void Continue(UnitManager unitManager)
    {
        _waveWindow.Show(Consts.WaveWindowDuration, WaveIndex, _waves.Length);
        SendWaveToGuests(movingBackGround: false);
        Begin(Now);
        _enemySpawner.Continue(unitManager);
    }

    /// <summary>Restarts the wave.</summary>
    public void Retry() => Begin(Now);

    /// <summary>Shows the wave banner, which pauses the battle clock.</summary>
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
            MessageKey.ShowWave, Object, values => OnReceivedShowWaveWindow((int)values[0]!, (int)values[1]!, (bool)values[2]!));
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.ShowBoss, Object, values => OnReceivedShowBossWindow((int)values[0]!));
    }

    protected override void OnFrame()
    {
        if (!Netplay.Client.IsMaster || !Battle.IsReady || Battle.Instance is not { Parameter.IsMasterClient: true, IsGameOver: false })
            return;
        if (!WaveIsOver)
            AnnounceBoss();
        else if (!IsFinalWave)
            Advance();
    }

    private static void AnnounceBoss()
    {
        if (UnitManager.Instance!.BossAppearanceIds.TryDequeue(out var instanceId))
            NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.ShowBoss, instanceId);
    }

    private void Advance()
    {
        WaveIndex++;
        ShowWaveWindow(WaveIndex, _waves.Length, movingBackGround: true);
        SendWaveToGuests(movingBackGround: true);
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

    private void SendWaveToGuests(bool movingBackGround)
    {
        if (Netplay.Client.IsMaster)
            NetplayMessageManager.Instance.ServeProperty(MessageKey.ShowWave, WaveIndex, _waves.Length, movingBackGround);
    }

    private void OnReceivedShowWaveWindow(int waveIndex, int waveCount, bool movingBackGround)
    {
        if (waveIndex < 0 || waveIndex >= _waves.Length)
            return;
        WaveIndex = waveIndex;
        // Under the title sign, the guest's own opening is about to announce the first wave.
        if (movingBackGround || Battle.Instance.IsPlay)
            ShowWaveWindow(waveIndex, waveCount, movingBackGround);
        HeaderCurrentWaveLabel?.SetActiveObject(waveIndex + 1);
    }

    /// <summary>Only fixed bosses are announced.</summary>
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
