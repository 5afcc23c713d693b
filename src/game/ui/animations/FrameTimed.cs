namespace Orvane;

public enum PLAY_STYLE
{
    Once = 0,
    Loop = 1,
    PingPong = 2,
}

/// <summary>
/// Base class of components that interpolate one value linearly, once or repeatedly. Runs while enabled and restarts each time it
/// is enabled.
/// </summary>
public abstract class FrameTimed : Component
{
    public float duration;

    /// <summary>Delay before each run, in seconds.</summary>
    public float startDelay;
    public PLAY_STYLE playStyle;
    public bool playOnAwake;

    /// <summary>True while a run goes from the end value back to the start value.</summary>
    public bool reverse;

    private double durationTimer;
    private double delayTimer;
    private Clock _clock;

    /// <summary>Raised at the end of a single run.</summary>
    public Signal Finished { get; } = new();

    private (float First, float Last) Run =>
        reverse ? (Math.Clamp(To, 0, 1), Math.Clamp(From, 0, 1)) : (Math.Clamp(From, 0, 1), Math.Clamp(To, 0, 1));

    protected abstract float From { get; }
    protected abstract float To { get; }

    /// <summary>Resolves the target. Returns false if there is no target.</summary>
    protected abstract bool Prepare();

    protected abstract void Apply(float value);

    public void Play() => IsEnabled = true;

    public void Stop() => IsEnabled = false;

    public void Init()
    {
        if (!Prepare())
            return;
        Apply(Run.First);
        (durationTimer, delayTimer) = (duration, startDelay);
    }

    protected override void OnCreated() => IsEnabled = playOnAwake;

    protected override void OnEnabled()
    {
        _clock = RootClock.Of(this);
        Init();
    }

    protected override void OnFrame()
    {
        if (!Prepare())
            return;
        var elapsed = Time.Delta(_clock);
        // Summed frame times have rounding errors; without a tolerance a run would end one frame late.
        const double epsilon = 1e-6;
        if (delayTimer > epsilon)
        {
            delayTimer -= elapsed;
            return;
        }
        durationTimer -= elapsed;
        Apply(float.Lerp(Run.First, Run.Last, durationTimer > epsilon ? (float)(1 - durationTimer / duration) : 1));
        if (durationTimer <= epsilon)
            End();
    }

    private void End()
    {
        switch (playStyle)
        {
            case PLAY_STYLE.PingPong:
                reverse = !reverse;
                Init();
                break;
            case PLAY_STYLE.Loop:
                Init();
                break;
            default:
                Finished.Invoke();
                IsEnabled = false;
                break;
        }
    }
}
