namespace Orvane.Bench;

/// <summary>Runs an action many times and returns its median time in milliseconds and its mean allocation.</summary>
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
