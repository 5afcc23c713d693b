using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The battle's clock, the same for all players of the room. It stands still while the battle is paused and while banners are shown;
/// only who leads the battle stops it and lets it go on.
/// </summary>
public sealed class BattleTime : Component
{
    private const double NotStarted = -1;
    private const double NotPause = -1;

    private readonly TimeGauge _timeGauge = null!;
    private readonly Text _battleTime = null!;

    // On the room's clock, which begins at 0 with the room.
    private double _startedTime = NotStarted;
    private double _pausedTime = NotPause;

    /// <summary>Seconds that past pauses have taken.</summary>
    private double _pausingTime;
    private int _shownSeconds = -1;

    public bool IsStarted => _startedTime != NotStarted;
    public bool IsPause => _pausedTime != NotPause;
    public TimeGauge TimeGauge => _timeGauge;

    /// <summary>With the pause that is under way.</summary>
    public float PausingTime => (float)(_pausingTime + (IsPause ? Now - _pausedTime : 0));

    /// <summary>Seconds that the battle has lasted; 0 before it starts.</summary>
    public float ElapsedTime =>
        IsStarted ? (float)Math.Max(0, (IsPause ? _pausedTime : Now) - _startedTime - _pausingTime) : 0;

    private static double Now => Netplay.Client.Time;

    public void Initialize(int[] gradeClearTimes)
    {
        _timeGauge.BattleTime = this;
        _timeGauge.SetGradeClearTimes(gradeClearTimes);
        var messages = NetplayMessageManager.Instance;
        messages.SetReceivedEvent(12, Object, values => OnReceivedStart((float)values[0]!, (int)values[1]!));
        messages.SetReceivedEvent(17, Object, values => _pausedTime = (float)values[0]!);
        messages.SetReceivedEvent(18, Object, values => (_pausingTime, _pausedTime) = ((float)values[0]!, (float)values[1]!));
    }

    /// <summary>Starts all players' clocks where the last wave began. Who doesn't lead the battle waits for that.</summary>
    public void Start(int waveIndex)
    {
        if (Netplay.Client.IsMaster)
            NetplayMessageManager.Instance.ServeQueueTo(Audience.All, 12, (float)(Now - BattleData.Instance.ElapsedTime), waveIndex);
    }

    public void Pause()
    {
        if (!Netplay.Client.IsMaster || IsPause)
            return;
        _pausedTime = Now;
        NetplayMessageManager.Instance.ServeProperty(17, (float)_pausedTime);
    }

    public void Resume()
    {
        if (!Netplay.Client.IsMaster || !IsPause)
            return;
        _pausingTime += Now - _pausedTime;
        _pausedTime = NotPause;
        NetplayMessageManager.Instance.ServeProperty(18, (float)_pausingTime, (float)_pausedTime);
    }

    /// <summary>Sets the clock back.</summary>
    public void AddPausingTime(float seconds) => _pausingTime += seconds;

    public void UpdateTime()
    {
        var seconds = (int)ElapsedTime;
        if (seconds != _shownSeconds)
        {
            _shownSeconds = seconds;
            _battleTime.Content = UIHelper.TimeFormat(seconds, isMilliSecond: false, isZeroPadding: false, isEmptyIfZero: false);
        }
        _timeGauge.UpdateTime();
    }

    private void OnReceivedStart(float startedTime, int waveIndex)
    {
        (_startedTime, _pausedTime, _pausingTime) = (startedTime, NotPause, 0);
        BattleData.Instance.SetWaveStartTime(waveIndex, ElapsedTime);
    }
}
