namespace Orvane.Engine;

/// <summary>
/// What a routine yields to let time pass. Every wait takes at least one frame, also one of 0 seconds; its condition is asked once
/// a frame, after the frame callbacks. Derive from it for conditions of your own; one object serves one routine at a time.
/// </summary>
public abstract class Wait
{
    public static Wait Frame { get; } = new FrameWait();

    /// <summary>Goes on after the next physics step.</summary>
    public static Wait Step { get; } = new StepWait();

    /// <summary>True when the condition is asked after each physics step instead of each frame.</summary>
    protected internal virtual bool FollowsSteps => false;

    public static Wait Seconds(double seconds, Clock clock = Clock.Game) => new SecondsWait(seconds, clock);
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, untilIs: true);
    public static Wait While(Func<bool> condition) => new ConditionWait(condition, untilIs: false);

    /// <summary>Runs an inner routine to its end. One that ends without waiting costs no time.</summary>
    public static Wait For(IEnumerator<Wait> routine) => new InnerRoutine(routine);

    /// <summary>Waits for the end of a routine that runs on its own.</summary>
    public static Wait For(Routine routine) => new ConditionWait(() => routine.IsOver, untilIs: true);

    /// <summary>Runs when a routine reaches this wait.</summary>
    protected internal virtual void Begin(Time time) { }

    protected internal abstract bool IsOver(Time time);

    internal sealed class InnerRoutine(IEnumerator<Wait> routine) : Wait
    {
        public IEnumerator<Wait> Routine { get; } = routine;

        protected internal override bool IsOver(Time time) => true;
    }

    private sealed class FrameWait : Wait
    {
        protected internal override bool IsOver(Time time) => true;
    }

    private sealed class StepWait : Wait
    {
        protected internal override bool FollowsSteps => true;

        protected internal override bool IsOver(Time time) => true;
    }

    private sealed class SecondsWait(double seconds, Clock clock) : Wait
    {
        private double _end;

        protected internal override bool FollowsSteps => clock == Clock.Step;

        protected internal override void Begin(Time time) => _end = time.Now(clock) + seconds;

        // Sums of frame times miss round numbers by a hair; a frame too late would show.
        protected internal override bool IsOver(Time time) => time.Now(clock) >= _end - 1e-9;
    }

    private sealed class ConditionWait(Func<bool> condition, bool untilIs) : Wait
    {
        protected internal override bool IsOver(Time time) => condition() == untilIs;
    }
}
