using System.Collections.Concurrent;
using System.Globalization;
using Orvane.Rooms;
using Orvane.Testing;

// Plays seeded room battles over a slow network: the seeds given as arguments, or 0 to 49. Exits with 1 if any of them fails.
var seeds = args.Length > 0 ? args.Select(seed => int.Parse(seed, CultureInfo.InvariantCulture)) : Enumerable.Range(0, 50);
var passed = new ConcurrentBag<RoomTrial>();
var failures = new ConcurrentBag<string>();
Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
{
    var trial = new RoomTrial(seed);
    try
    {
        trial.Run();
        passed.Add(trial);
    }
    catch (Exception error)
    {
        failures.Add($"seed {seed} ({trial.PlayerCount} players, chapter {trial.Chapter}, {trial.PlannedIncident}): {error}");
    }
});

Console.WriteLine($"{"incident",-16}{"passed",8}{"won",6}{"seconds",9}{"lives compared",16}{"peak KB/s",11}");
foreach (var group in passed.GroupBy(trial => trial.PlannedIncident).OrderBy(group => group.Key))
{
    Console.WriteLine(
        $"{group.Key,-16}{group.Count(),8}{group.Count(trial => trial.IsWon),6}{group.Average(trial => trial.Seconds),9:0}"
        + $"{group.Sum(trial => trial.ComparedUnits),16}{group.Max(trial => trial.PeakBytesPerSecond) >> 10,11}");
}
Console.WriteLine($"The service allows {RoomLimits.BytesPerSecond >> 10} KB/s.");
foreach (var failure in failures)
    Console.Error.WriteLine(failure);
return failures.IsEmpty ? 0 : 1;
