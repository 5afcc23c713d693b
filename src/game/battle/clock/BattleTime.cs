using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The battle clock, shared by all players in the room. It stops during pauses and banners; only the master pauses and resumes it.
/// </summary>
public sealed class BattleTime : Component
{
    private const double NotStarted = -1;
    private const double NotPause = -1;

    private readonly TimeGauge _timeGauge = null!;
    private readonly Text _battleTime = null!;

    // In room time, which starts at 0 when the room is created.
    private double _startedTime = NotStarted;
    private double _pausedTime = NotPause;

    /// <summary>Total seconds of completed pauses.</summary>
    private double _pausingTime;
    private int _shownSeconds = -1;

    /// <summary>Known on the master only.</summary>
    private PauseCause _pauseCauses;

    public bool IsStarted => _startedTime != NotStarted;
    public bool IsPause => _pausedTime != NotPause;
    public TimeGauge TimeGauge => _timeGauge;

    /// <summary>Total paused seconds, including the current pause.</summary>
    public float PausingTime => (float)(_pausingTime + (IsPause ? Now - _pausedTime : 0));

    /// <summary>Seconds of battle time; 0 before the start.</summary>
    public float ElapsedTime =>
        IsStarted ? (float)Math.Max(0, (IsPause ? _pausedTime : Now) - _startedTime - _pausingTime) : 0;

    private static double Now => Netplay.Client.Time;

    public void Initialize(int[] gradeClearTimes)
    {
        _timeGauge.BattleTime = this;
        _timeGauge.SetGradeClearTimes(gradeClearTimes);
        var messages = NetplayMessageManager.Instance;
        messages.SetReceivedEvent(MessageKey.StartClock, Object, values => OnReceivedStart((float)values[0]!, (int)values[1]!));
        messages.SetReceivedEvent(MessageKey.PauseClock, Object, values => _pausedTime = (float)values[0]!);
        messages.SetReceivedEvent(
            MessageKey.ResumeClock, Object, values => (_pausingTime, _pausedTime) = ((float)values[0]!, (float)values[1]!));
    }

    /// <summary>Starts every player's clock at the start time of the latest wave. Does nothing on guests.</summary>
    public void Start(int waveIndex)
    {
        if (Netplay.Client.IsMaster)
            NetplayMessageManager.Instance.ServeQueueTo(
                Audience.All, MessageKey.StartClock, (float)(Now - BattleData.Instance.ElapsedTime), waveIndex);
    }

    /// <summary>Does nothing on guests.</summary>
    public void Pause(PauseCause cause)
    {
        if (!Netplay.Client.IsMaster)
            return;
        _pauseCauses |= cause;
        if (IsPause)
            return;
        // Rounded like the start time, so that a clock that is paused at its start stands at 0.
        var now = (float)Now;
        _pausedTime = now;
        NetplayMessageManager.Instance.ServeProperty(MessageKey.PauseClock, now);
    }

    /// <summary>Ends one cause of the pause. The clock runs on when the last one has ended. Does nothing on guests.</summary>
    public void Resume(PauseCause cause)
    {
        _pauseCauses &= ~cause;
        if (!Netplay.Client.IsMaster || !IsPause || _pauseCauses != PauseCause.None)
            return;
        _pausingTime += Now - _pausedTime;
        _pausedTime = NotPause;
        NetplayMessageManager.Instance.ServeProperty(MessageKey.ResumeClock, (float)_pausingTime, (float)_pausedTime);
    }

    /// <summary>Whether this client has paused the clock for the cause.</summary>
    public bool IsPausedBy(PauseCause cause) => _pauseCauses.HasFlag(cause);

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
        (_startedTime, _pausedTime, _pausingTime, _pauseCauses) = (startedTime, NotPause, 0, PauseCause.None);
        BattleData.Instance.SetWaveStartTime(Math.Max(0, waveIndex), ElapsedTime);
    }
}
