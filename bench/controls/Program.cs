using System.CommandLine;
using Orvane.Bench;

var tours = new Argument<string[]>("tours") { Description = "Tour files and folders.", DefaultValueFactory = _ => ["tests/tours"] };
var only = new Option<string>("--only") { Description = "Tries only the controls whose name contains this text." };
var threads = new Option<int>("--threads") { DefaultValueFactory = _ => Environment.ProcessorCount };
var command = new RootCommand("Uses every button, toggle and back key that the tours come across, and checks the reaction.")
{
    tours, only, threads,
};
command.SetAction(options =>
{
    var sightings = options.GetRequiredValue(tours).SelectMany(TourRunner.FilesIn)
        .AsParallel().WithDegreeOfParallelism(options.GetValue(threads))
        .SelectMany(Sighting.In)
        .Where(sighting => sighting.Control.Name.Contains(options.GetValue(only) ?? "", StringComparison.Ordinal))
        .GroupBy(sighting => sighting.Control.Name, (_, same) => same.MinBy(sighting => (sighting.Frame, sighting.File))!)
        .OrderBy(sighting => sighting.Control.Name, StringComparer.Ordinal)
        .ToList();
    Console.WriteLine($"{sightings.Count} controls, {sightings.Sum(s => s.Frame)} frames");

    var failures = 0;
    Parallel.ForEach(sightings, new ParallelOptions { MaxDegreeOfParallelism = options.GetValue(threads) }, sighting =>
    {
        if (sighting.Try() is not [_, ..] faults)
            return;
        Interlocked.Increment(ref failures);
        Console.WriteLine($"{sighting.Control.Name}: {string.Join("; ", faults)} ({sighting.File}, frame {sighting.Frame})");
    });
    Console.WriteLine($"{sightings.Count - failures} of {sightings.Count} controls pass.");
    return failures == 0 ? 0 : 1;
});
return command.Parse(args).Invoke();
