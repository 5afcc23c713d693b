using Orvane.Desktop;

namespace Orvane.Bench;

/// <summary>
/// Plays the same round again and again and measures at home after each. The reference is the same run's earlier rounds: the last
/// fifth may not need more than the second fifth, by when the caches have filled.
/// </summary>
internal static class MemorySoak
{
    private const double Megabyte = 1024 * 1024;

    /// <summary>The allowances leave room for the cats that the draws add. The size of the process is only reported.</summary>
    private static readonly Measure[] Measures =
    [
        new("objects", census => census.Objects, Allowance: 10),
        new("components", census => census.Components, Allowance: 10),
        new("routines", census => census.Routines, Allowance: 2),
        new("pictures MB", census => census.PictureBytes / Megabyte, Allowance: 3),
        new("managed MB", _ => GC.GetTotalMemory(forceFullCollection: false) / Megabyte, Allowance: 1),
        new("native MB", _ => NativeHeap.Bytes / Megabyte, Allowance: 5),
        new("process MB", _ => Environment.WorkingSet / Megabyte, Allowance: double.PositiveInfinity),
    ];

    /// <summary>Returns whether everything is level.</summary>
    public static bool Run(int rounds, string pictures)
    {
        using var tour = Session.Open("rounds", pictures);
        var samples = new List<double[]>();
        Print("round", Measures.Select(measure => measure.Name));
        foreach (var _ in tour.PlayAndDraw().TakeWhile(_ => samples.Count < rounds).Where(_ => tour.Censuses.Count > samples.Count))
        {
            CollectGarbage();
            samples.Add(Array.ConvertAll(Measures, measure => measure.Read(tour.Censuses[^1])));
            Print($"{samples.Count}", samples[^1].Select(value => $"{value:0.#}"));
        }
        tour.Failures.ForEach(Console.WriteLine);
        if (tour.Failures.Count > 0)
            return false;

        var fifth = Math.Max(1, rounds / 5);
        double[] growth = [.. Measures.Select((_, index) =>
            samples.TakeLast(fifth).Average(sample => sample[index]) - samples.Skip(fifth).Take(fifth).Average(sample => sample[index]))];
        Print("growth", growth.Select(value => $"{value:+0.0;-0.0;0}"));
        string[] growing = [.. Measures.Where((measure, index) => growth[index] > measure.Allowance).Select(measure => measure.Name)];
        Console.WriteLine(growing.Length == 0 ? $"Level after {rounds} rounds." : $"Still growing: {string.Join(", ", growing)}.");
        return growing.Length == 0;
    }

    /// <summary>Runs the finalisers, which free native memory, and returns the unused heap to the system.</summary>
    private static void CollectGarbage()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private static void Print(string title, IEnumerable<string> cells) =>
        Console.WriteLine($"{title,6}{string.Concat(cells.Select(cell => $"{cell,13}"))}");

    private sealed record Measure(string Name, Func<Census, double> Read, double Allowance);
}
