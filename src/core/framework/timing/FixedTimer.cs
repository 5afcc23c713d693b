namespace Orvane;

/// <summary>A cool-down timer on the physics step clock. Its two timestamps are enough to save and restore it.</summary>
public sealed class FixedTimer
{
    /// <summary>The time at which the timer expires.</summary>
    public float WillSleepTime { get; private set; }

    /// <summary>The time at which the timer was last enabled.</summary>
    public float EnabledTime { get; private set; }

    public bool IsActive => Now < WillSleepTime;
    public float Duration => WillSleepTime - EnabledTime;
    public float RemainingTime => Math.Clamp(WillSleepTime - Now, 0, Math.Max(0, Duration));
    public float RemainingTimeRate => Duration == 0 ? 0 : Math.Clamp(RemainingTime / Duration, 0, 1);
    public float PassedTime => Now - EnabledTime;
    public float PassedTimeRate => Duration == 0 ? 1 : Math.Clamp(PassedTime / Duration, 0, 1);

    private static float Now => (float)Game.Current.Time.Step;

    /// <summary>Keeps the timer active for at least this long. Never shortens a running timer.</summary>
    public void Enable(float duration)
    {
        WillSleepTime = Math.Max(WillSleepTime, Now + duration);
        EnabledTime = Now;
    }

    public void Set(float willSleepTime, float enabledTime)
    {
        WillSleepTime = willSleepTime;
        EnabledTime = enabledTime;
    }
}
