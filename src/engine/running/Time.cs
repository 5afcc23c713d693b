namespace Orvane.Engine;

/// <summary>The clocks of a running game, in seconds. Game and real time are constant within a frame.</summary>
public sealed class Time
{
    public const double StepLength = 0.02;
    private const int MaxSteps = 5;

    private DateTime _startedAtUtc;
    private double _unstepped;
    private int _stepsLeft;

    internal Time(DateTime date) => _startedAtUtc = date.ToUniversalTime();

    public double Game { get; private set; }
    public double Real { get; private set; }
    public double Step { get; private set; }

    /// <summary>Game time elapsed in this frame; 0 while the scale is 0.</summary>
    public double GameDelta { get; private set; }
    public double RealDelta { get; private set; }

    /// <summary>The speed of game time: 1 is normal, 0 is paused.</summary>
    public double Scale { get; set; } = 1;

    public int Frame { get; private set; }

    /// <summary>The time in which no frame ran, as while the computer slept.</summary>
    public double Skipped { get; private set; }

    /// <summary><see cref="Real"/> plus <see cref="Skipped"/>. Setting <see cref="Date"/> does not change it.</summary>
    public double Uptime => Real + Skipped;

    /// <summary>The device's local date and time.</summary>
    public DateTime Date
    {
        get => _startedAtUtc.AddSeconds(Real).ToLocalTime();
        set => _startedAtUtc = value.ToUniversalTime().AddSeconds(-Real);
    }

    /// <summary>Accounts for time in which no frame ran: advances the date and the uptime, but no waits or animations.</summary>
    public void Skip(double seconds)
    {
        Skipped += seconds;
        _startedAtUtc = _startedAtUtc.AddSeconds(seconds);
    }

    public double Now(Clock clock) => clock switch
    {
        Clock.Game => Game,
        Clock.Real => Real,
        _ => Step,
    };

    public double Delta(Clock clock) => clock switch
    {
        Clock.Game => GameDelta,
        Clock.Real => RealDelta,
        _ => StepLength,
    };

    /// <summary>The elapsed fraction of the next physics step, 0 to 1.</summary>
    internal float StepFraction => (float)(_unstepped / StepLength);

    internal void BeginFrame(double seconds)
    {
        Frame++;
        RealDelta = seconds;
        Real += seconds;
        GameDelta = Math.Min(seconds * Scale, MaxSteps * StepLength);
        Game += GameDelta;

        _unstepped += GameDelta;
        // The tolerance keeps a rounding error from postponing a step that is due.
        _stepsLeft = Math.Min((int)(_unstepped / StepLength + 1e-6), MaxSteps);
        _unstepped = Math.Max(0, _unstepped - _stepsLeft * StepLength);
    }

    internal bool TakeStep()
    {
        if (_stepsLeft == 0)
            return false;
        _stepsLeft--;
        Step += StepLength;
        return true;
    }
}
