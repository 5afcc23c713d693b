namespace Orvane.Bench;

/// <summary>Runs an action many times and returns its median time in milliseconds and its mean allocation.</summary>
internal static class Benchmark
{
    private const int Iterations = 200;

    public static (double Time, double Bytes) Measure(Action action)
    {
        for (var i = 0; i < Iterations / 2; i++)
            action();

        var times = new double[Iterations];
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Iterations; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            action();
            times[i] = System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        Array.Sort(times);
        return (times[Iterations / 2], bytes / (double)Iterations);
    }
}
