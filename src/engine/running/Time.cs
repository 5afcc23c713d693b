namespace Orvane.Engine;

/// <summary>The clocks of a running game, in seconds. All of them stand still within a frame.</summary>
public sealed class Time
{
    public const double StepLength = 0.02;
    private const int MaxSteps = 5;

    private DateTime _startDate;
    private double _unstepped;
    private int _stepsLeft;

    internal Time(DateTime date) => _startDate = date;

    public double Game { get; private set; }
    public double Real { get; private set; }
    public double Step { get; private set; }

    /// <summary>How far game time moved on in this frame; 0 while the scale is 0.</summary>
    public double GameDelta { get; private set; }
    public double RealDelta { get; private set; }

    /// <summary>How fast game time passes: 1 as usual, 0 paused.</summary>
    public double Scale { get; set; } = 1;

    public int Frame { get; private set; }

    /// <summary>The date and time of day that the device shows.</summary>
    public DateTime Date
    {
        get => _startDate.AddSeconds(Real);
        set => _startDate = value.AddSeconds(-Real);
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

    /// <summary>How much of the next physics step has passed, 0 to 1.</summary>
    internal float StepPart => (float)(_unstepped / StepLength);

    internal void BeginFrame(double seconds)
    {
        Frame++;
        RealDelta = seconds;
        Real += seconds;
        GameDelta = Math.Min(seconds * Scale, MaxSteps * StepLength);
        Game += GameDelta;

        _unstepped += GameDelta;
        // The rest of a division by 0.02 is never exact: a step that is due but for a rounding error is due.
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
