/*
 * Runs one subject in a real window and prints its row: time to the first picture, processor load
 * when idle, unfocused and hidden, and frame rate. Build starts the Measure routine beside the
 * game. Measure waits while Reach brings up the subject's screen, then runs MeasureLoad three
 * times and changes the window's state in between. The phase callbacks drive the _steps stopwatch
 * that MeasureLoad reads, and the columns collect in _row, so they must be appended in the order
 * of the table's header.
 */
using System.Diagnostics;
using System.Text;
using SDL;

namespace Orvane.Bench;

/// <summary>Hosts a game that goes to a screen, measures its own window there, prints one row of the table and quits.</summary>
internal sealed class MeasuredHost(DataFolder folder, Subject subject) : GameHost(folder)
{
    /// <summary>The runtime recompiles busy code in the background during the first seconds of a screen.</summary>
    private const double SecondsToSettle = 20;
    private const double SecondsToMeasure = 10;

    /// <summary>
    /// Adds up the time between the Input and Layout callbacks over the whole run. It is never
    /// reset, so a reading is the difference of two values.
    /// </summary>
    private readonly Stopwatch _steps = new();
    private readonly StringBuilder _row = new();

    protected override void Build()
    {
        Game.During(Phase.Input, _steps.Start);
        Game.During(Phase.Layout, _steps.Stop);
        Game.Routines.Start(Measure());
        // The reference skips base.Build and sets its own frame rate instead.
        if (subject == Subject.Empty)
            (Game.FrameRate.Target, Game.FrameRate.IsSynchronized, Game.FrameRate.IsSaving) = (30, false, true);
        else
            base.Build();
    }

    private static unsafe void Send(SDL_EventType type)
    {
        // A local is enough here, because SDL copies the event into its queue.
        var sent = new SDL_Event { type = (uint)type };
        SDL3.SDL_PushEvent(&sent);
    }

    /// <summary>The game treats a hidden window like a minimised one, and hiding needs no window manager.</summary>
    private static unsafe void Hide()
    {
        // Disposing frees the list that SDL allocated, not the windows in it.
        using var windows = SDL3.SDL_GetWindows();
        SDL3.SDL_HideWindow(windows![0]);
    }

    private IEnumerator<Wait> Measure()
    {
        // The first frame has been presented when the second one runs.
        yield return Wait.Until(() => Game.Time.Frame >= 2);
        using var process = Process.GetCurrentProcess();
        // Counted from the start of the process, so loading the runtime is included. The number's
        // 12 characters and " ms" fill the header's 15.
        _row.Append($"{subject,-10}{(TimeProvider.System.GetLocalNow() - process.StartTime).TotalMilliseconds,12:0} ms");

        yield return Wait.For(Reach());
        yield return Wait.Seconds(SecondsToSettle, Clock.Real);
        // The rate covers the whole first MeasureLoad, including its second of waiting: 330 frames
        // in 11 seconds give 30.
        var (start, frame) = (Game.Time.Real, Game.Time.Frame);
        yield return Wait.For(MeasureLoad());
        var rate = (Game.Time.Frame - frame) / (Game.Time.Real - start);
        // Only the event is sent, so the game reacts as if the focus were gone while the desktop's
        // focus stays as it is.
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        yield return Wait.For(MeasureLoad());
        Hide();
        yield return Wait.For(MeasureLoad());
        Console.WriteLine($"{_row}{rate,12:0}");
        Game.Quit();
    }

    private IEnumerator<Wait> Reach()
    {
        if (subject == Subject.Empty)
            yield break;
        // Later steps build on earlier ones: every subject but Empty passes the title, and Menu
        // and Battle go on from home.
        yield return Wait.Until(() => Game.Scene.Find<TitleController>() is { LoadingCompleted: true });
        if (subject == Subject.Title)
            yield break;

        var input = new InputDriver(Game);
        yield return Wait.Until(() => input.Exists("TapToStart") && !LoadingPopupController.Exists && Game.Events.IsOn);
        yield return Wait.For(EachFrame(input.Tap("TapToStart")));
        yield return Wait.Until(() => input.Exists("HomeTab") && Game.Events.IsOn);
        yield return Wait.For(EachFrame(HomeArrival.Skip(Game)));
        if (subject == Subject.Menu)
            PartySelectController.Show();
        if (subject != Subject.Battle)
            yield break;
        FullBattle.Open();
        yield return Wait.Until(() => FullBattle.IsRunning);
        // Registered only once the battle runs, and then called in each Frame phase during the
        // measurements.
        Game.During(Phase.Frame, FullBattle.Refill);
    }

    private static IEnumerator<Wait> EachFrame(IEnumerable<int> frames)
    {
        // The sequence does its work as it is enumerated, so one wait per element spreads its
        // steps over as many frames. The values themselves don't matter.
        foreach (var _ in frames)
            yield return Wait.Frame;
    }

    private IEnumerator<Wait> MeasureLoad()
    {
        // Keeps the change of window state just before this call out of the figures.
        yield return Wait.Seconds(1, Clock.Real);
        var (start, used, stepped) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime, _steps.Elapsed);
        yield return Wait.Seconds(SecondsToMeasure, Clock.Real);
        var elapsed = Stopwatch.GetElapsedTime(start);
        // Processor time adds up over all threads: 2.5 s used in 10 s is 25.0, and two busy cores
        // would give 200.0.
        var (whole, steps) = ((Environment.CpuUsage.TotalTime - used) / elapsed * 100, (_steps.Elapsed - stepped) / elapsed * 100);
        _row.Append($"{whole:0.0} ({steps:0.0})".PadLeft(18));
    }
}
