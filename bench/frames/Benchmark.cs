using System.Diagnostics;

namespace Orvane.Bench;

/// <summary>The cost of one run of an action.</summary>
/// <param name="Time">The median, in milliseconds.</param>
/// <param name="Bytes">The mean allocation.</param>
internal readonly record struct Cost(double Time, double Bytes, long MedianBytes);

internal static class Benchmark
{
    private const int Iterations = 200;

    /// <summary>Runs an action many times, after a warm-up.</summary>
    public static Cost Measure(Action action)
    {
        for (var i = 0; i < Iterations / 2; i++)
            action();

        var (times, bytes) = (new double[Iterations], new long[Iterations]);
        for (var i = 0; i < Iterations; i++)
        {
            var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return new Cost(times[Iterations / 2], bytes.Average(), bytes[Iterations / 2]);
    }
}
