using System.CommandLine;
using System.Text.RegularExpressions;
using Orvane.Bench;

var tours = new Argument<string[]>("tours") { Description = "Tour files and folders.", DefaultValueFactory = _ => ["tests/tours"] };
var only = new Option<string>("--only") { Description = "A regular expression for the controls to try.", DefaultValueFactory = _ => "" };
var repeats = new Option<bool>("--repeats") { Description = "Instead compares several presses at one point with a single one." };
var counts = new Option<int[]>("--presses") { Description = "Can be repeated.", DefaultValueFactory = _ => [2, 3] };
var intervals = new Option<double[]>("--apart")
{
    Description = "In seconds. Can be repeated.",
    DefaultValueFactory = _ => [0.05, 0.15, 0.3],
};
var threads = new Option<int>("--threads") { DefaultValueFactory = _ => Environment.ProcessorCount };
var command = new RootCommand(
    "Uses every button, toggle and back key that the tours come across. Each must make a sound, do something and leave music playing.")
{
    tours, only, repeats, counts, intervals, threads,
};
Regex[] intended =
[
    .. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "intended.txt"))
        .Where(line => line is [not '#', ..]).Select(line => new Regex(line)),
];
command.SetAction(options =>
{
    var sightings = options.GetRequiredValue(tours).SelectMany(TourRunner.FilesIn)
        .AsParallel().WithDegreeOfParallelism(options.GetValue(threads))
        .SelectMany(Sighting.In)
        .Where(sighting => Regex.IsMatch(sighting.Control.Name, options.GetRequiredValue(only)))
        .GroupBy(sighting => sighting.Control.Name, (_, same) => same.MinBy(sighting => (sighting.Frame, sighting.File))!)
        .ToList();
    var failures = 0;
    Parallel.ForEach(sightings, new ParallelOptions { MaxDegreeOfParallelism = options.GetValue(threads) }, sighting =>
    {
        var faults = options.GetValue(repeats)
            ? sighting.TryRepeats(options.GetRequiredValue(counts), options.GetRequiredValue(intervals))
            : sighting.Try();
        if (!Passes(sighting, faults))
            Interlocked.Increment(ref failures);
    });
    Console.WriteLine($"{sightings.Count - failures} of {sightings.Count} controls pass.");
    return failures == 0 ? 0 : 1;
});
return command.Parse(args).Invoke();

bool Passes(Sighting sighting, List<string> faults)
{
    var findings = faults.Select(fault => $"{sighting.Control.Name}: {fault}")
        .Where(finding => !intended.Any(pattern => pattern.IsMatch(finding))).ToList();
    findings.ForEach(finding => Console.WriteLine($"{finding} ({sighting.File}, frame {sighting.Frame})"));
    return findings.Count == 0;
}
