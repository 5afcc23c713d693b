namespace Orvane.Engine;

/// <summary>
/// What a coroutine yields to let time pass. Every wait takes at least one frame, even one of 0 seconds. Its condition is checked
/// once per frame, after the frame callbacks. Subclass it for custom conditions; an instance serves one coroutine at a time.
/// </summary>
public abstract class Wait
{
    public static Wait Frame { get; } = new FrameWait();

    /// <summary>Resumes after the next physics step.</summary>
    public static Wait Step { get; } = new StepWait();

    /// <summary>True if the condition is checked after each physics step instead of each frame.</summary>
    protected internal virtual bool FollowsSteps => false;

    public static Wait Seconds(double seconds, Clock clock = Clock.Game) => new SecondsWait(seconds, clock);
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, untilIs: true);
    public static Wait While(Func<bool> condition) => new ConditionWait(condition, untilIs: false);

    /// <summary>Runs a nested coroutine to its end. One that never waits takes no time.</summary>
    public static Wait For(IEnumerator<Wait> routine) => new InnerRoutine(routine);

    /// <summary>Waits for a separately started coroutine to end.</summary>
    public static Wait For(Routine routine) => new ConditionWait(() => routine.IsOver, untilIs: true);

    /// <summary>Called when a coroutine yields this wait.</summary>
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

        // The tolerance keeps rounding errors in summed frame times from adding a frame.
        protected internal override bool IsOver(Time time) => time.Now(clock) >= _end - 1e-9;
    }

    private sealed class ConditionWait(Func<bool> condition, bool untilIs) : Wait
    {
        protected internal override bool IsOver(Time time) => condition() == untilIs;
    }
}
