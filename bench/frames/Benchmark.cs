using System.Diagnostics;

namespace Orvane.Bench;

/// <summary>The cost of one run of an action.</summary>
/// <param name="Time">The median, in milliseconds.</param>
/// <param name="Bytes">The mean allocation.</param>
internal readonly record struct Cost(double Time, double Bytes, long MedianBytes);

internal static class Benchmark
{
    private const int Iterations = 200;

    /// <summary>The median ratio of two actions' times. They run in turns, so that the machine's other work affects both alike.</summary>
    public static double Compare(Action action, Action reference)
    {
        var ratios = Enumerable.Range(0, Iterations).Select(_ => Time(action) / Time(reference)).Order().ToArray();
        return ratios[Iterations / 2];
    }

    /// <summary>One run, in milliseconds.</summary>
    public static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Runs an action many times, after a warm-up.</summary>
    public static Cost Measure(Action action)
    {
        for (var i = 0; i < Iterations / 2; i++)
            action();

        var (times, bytes) = (new double[Iterations], new long[Iterations]);
        for (var i = 0; i < Iterations; i++)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            times[i] = Time(action);
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        Array.Sort(times);
        Array.Sort(bytes);
        return new Cost(times[Iterations / 2], bytes.Average(), bytes[Iterations / 2]);
    }
}
