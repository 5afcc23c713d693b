namespace Orvane;

/// <summary>A cool-down on the clock of the physics steps. It can be stored and set again by its two times.</summary>
public sealed class FixedTimer
{
    /// <summary>Until when the timer is active.</summary>
    public float WillSleepTime { get; private set; }

    /// <summary>When it was last enabled.</summary>
    public float EnabledTime { get; private set; }

    public bool IsActive => Now < WillSleepTime;
    public float Duration => WillSleepTime - EnabledTime;
    public float RemainingTime => Math.Clamp(WillSleepTime - Now, 0, Math.Max(0, Duration));
    public float RemainingTimeRate => Duration == 0 ? 0 : Math.Clamp(RemainingTime / Duration, 0, 1);
    public float PassedTime => Now - EnabledTime;
    public float PassedTimeRate => Duration == 0 ? 1 : Math.Clamp(PassedTime / Duration, 0, 1);

    private static float Now => (float)Game.Current.Time.Step;

    /// <summary>Active for at least this long from now on; a longer time that runs already stays.</summary>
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
