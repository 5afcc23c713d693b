using System.Collections.Concurrent;
using System.Diagnostics;

namespace Orvane.Desktop;

/// <summary>
/// Plays the tours named on the command line. They run on parallel threads of one process, because starting the runtime and
/// compiling the game costs more than playing a typical tour.
/// </summary>
internal static class TourRunner
{
    /// <summary>Returns 0 if every tour has passed.</summary>
    public static int Run(Options options)
    {
        string[] files = [.. options.Tours.SelectMany(FilesIn)];
        if (files.Length > 1 && (options.ShowsWindow || options.Data is not null))
        {
            Console.Error.WriteLine("--window and --data take a single tour.");
            return 2;
        }

        var tours = new Tour[files.Length];
        if (files is [var single])
        {
            tours[0] = Play(single, options);
        }
        else
        {
            Parallel.ForEach(
                Partitioner.Create(Enumerable.Range(0, files.Length), EnumerablePartitionerOptions.NoBuffering),
                new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
                index => tours[index] = Play(files[index], options));
        }

        if (options.Sheet is { } sheet)
            ContactSheet.Write(sheet, tours.Select(tour => tour.Pictures));
        if (options.Tours.Any(Directory.Exists))
            Console.WriteLine($"Not opened by these tours: {string.Join(", ", UnopenedTemplates(tours))}");
        return tours.All(tour => tour.HasEnded && tour.Failures.Count == 0) ? 0 : 1;
    }

    public static IEnumerable<string> FilesIn(string path) =>
        Directory.Exists(path) ? Directory.GetFiles(path, "*.tour", SearchOption.AllDirectories).Order(StringComparer.Ordinal) : [path];

    private static Tour Play(string file, Options options)
    {
        var start = Stopwatch.GetTimestamp();
        using var tour = new Tour(file, options);
        if (!options.ShowsWindow && options.Server is not null)
            PlayInRealTime(tour);
        else if (!options.ShowsWindow)
            _ = tour.Play().Count();
        else if (Window.Watch(tour.Play(), options.Renderer) != 0)
            tour.Report("The window could not be opened.");

        var outcome = tour.Failures.Count > 0 ? "FAILED" : tour.HasEnded ? "passed" : "stopped";
        var result = $"{outcome} {file} ({Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s)";
        Console.WriteLine(string.Join('\n', [.. options.Tours.Any(Directory.Exists) ? [] : tour.Pictures, .. tour.Failures, result]));
        return tour;
    }

    /// <summary>
    /// A remote server and its other players run on the wall clock, so the game's time-outs must too. Like a window, it does not make
    /// up for a long frame: the room's clock already does, and would run ahead for good.
    /// </summary>
    private static void PlayInRealTime(Tour tour)
    {
        var (start, due) = (Stopwatch.GetTimestamp(), TimeSpan.Zero);
        foreach (var _ in tour.Play())
        {
            due += TimeSpan.FromSeconds(1 / 60.0);
            var now = Stopwatch.GetElapsedTime(start);
            if (due > now)
                Thread.Sleep(due - now);
            else
                due = now;
        }
    }

    private static IEnumerable<string> UnopenedTemplates(Tour[] tours) =>
        Opener.Controllers.Except(tours.SelectMany(tour => tour.Opened)).Select(Opener.TemplateOf).Order(StringComparer.Ordinal);
}
