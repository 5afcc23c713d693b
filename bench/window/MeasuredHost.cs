using System.Diagnostics;
using SDL;

namespace Orvane.Bench;

/// <summary>Hosts a game that measures its own window, prints one row of the table and quits.</summary>
internal sealed class MeasuredHost(DataFolder folder, string name, bool isEmpty) : GameHost(folder)
{
    private const double SecondsToSettle = 5;
    private const double SecondsToMeasure = 10;

    private readonly Stopwatch _steps = new();

    protected override void Build()
    {
        Game.During(Phase.Input, _steps.Start);
        Game.During(Phase.Layout, _steps.Stop);
        Game.Routines.Start(Measure());
        if (isEmpty)
            (Game.FrameRate.Target, Game.FrameRate.IsSynchronized, Game.FrameRate.IsSaving) = (30, false, true);
        else
            base.Build();
    }

    private static unsafe void Send(SDL_EventType type)
    {
        var sent = new SDL_Event { type = (uint)type };
        SDL3.SDL_PushEvent(&sent);
    }

    private IEnumerator<Wait> Measure()
    {
        // The first frame has been presented when the second one runs.
        yield return Wait.Until(() => Game.Time.Frame >= 2);
        using var process = Process.GetCurrentProcess();
        Console.Write($"{name,-16}{(TimeProvider.System.GetLocalNow() - process.StartTime).TotalMilliseconds,12:0} ms");

        yield return Wait.Until(() => isEmpty || Game.Scene.Find<TitleController>() is { LoadingCompleted: true });
        yield return Wait.Seconds(SecondsToSettle, Clock.Real);
        yield return Wait.For(MeasureLoad());
        Send(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST);
        yield return Wait.For(MeasureLoad());
        Send(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
        yield return Wait.For(MeasureLoad());
        Console.WriteLine();
        Game.Quit();
    }

    private IEnumerator<Wait> MeasureLoad()
    {
        yield return Wait.Seconds(1, Clock.Real);
        var (start, used, stepped) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime, _steps.Elapsed);
        yield return Wait.Seconds(SecondsToMeasure, Clock.Real);
        var elapsed = Stopwatch.GetElapsedTime(start);
        var (whole, steps) = ((Environment.CpuUsage.TotalTime - used) / elapsed * 100, (_steps.Elapsed - stepped) / elapsed * 100);
        Console.Write($"{whole:0.0} ({steps:0.0})".PadLeft(18));
    }
}
