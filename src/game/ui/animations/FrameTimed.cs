namespace Orvane;

public enum PLAY_STYLE
{
    Once = 0,
    Loop = 1,
    PingPong = 2,
}

/// <summary>
/// The base of what changes one value evenly from start to end, once or again and again. It works while it is enabled and begins anew
/// whenever it is switched on.
/// </summary>
public abstract class FrameTimed : Component
{
    public float duration;

    /// <summary>The wait before each run.</summary>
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

    private (float First, float Last) Run => reverse ? (Math.Clamp(To, 0, 1), Math.Clamp(From, 0, 1)) : (Math.Clamp(From, 0, 1), Math.Clamp(To, 0, 1));

    protected abstract float From { get; }
    protected abstract float To { get; }

    /// <summary>False while there is nothing to change.</summary>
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
        var passed = Time.Delta(_clock);
        // Sums of frame times miss round numbers by a hair; a frame too late would show.
        const double hair = 1e-6;
        if (delayTimer > hair)
        {
            delayTimer -= passed;
            return;
        }
        durationTimer -= passed;
        Apply(float.Lerp(Run.First, Run.Last, durationTimer > hair ? (float)(1 - durationTimer / duration) : 1));
        if (durationTimer <= hair)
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
