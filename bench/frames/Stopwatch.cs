namespace Orvane.Bench;

/// <summary>Runs something often and says what one time costs, when nothing disturbs it.</summary>
internal static class Stopwatch
{
    private const int Times = 200;

    public static (double Time, double Bytes) Measure(Action action)
    {
        for (var i = 0; i < Times / 2; i++)
            action();

        var times = new double[Times];
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Times; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            action();
            times[i] = System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(times);
        return (times[Times / 2], bytes / (double)Times);
    }
}
