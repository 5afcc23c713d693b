using System.Collections.Concurrent;
using Orvane.Desktop;

namespace Orvane.Bench;

/// <summary>Plays one monkey session per seed and reports what they survived and where they went.</summary>
internal sealed class MonkeySoak(int disturbances, string pictures)
{
    private static readonly string[] Kinds = ["new", "early", "middle", "late", "two-players", "three-players", "tired", "developers"];

    /// <summary>How long the server's replies take, in seconds. The sessions take turns.</summary>
    private static readonly string[] Latencies = ["0", "0.3", "2"];

    /// <summary>When the sessions start, which take turns: on any day, and shortly before a day, a month or winter time ends.</summary>
    private static readonly Func<Random, DateTime>[] Starts =
    [
        random => new DateTime(2026, 3, 28, 9, 0, 0, DateTimeKind.Local).AddDays(random.Next(40)),
        random => new DateTime(2026, 4, 1, 23, 57, 0, DateTimeKind.Local).AddDays(random.Next(28)),
        random => new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Local).AddMonths(random.Next(1, 13)).AddMinutes(-3),
        _ => new DateTime(2026, 3, 29, 1, 57, 0, DateTimeKind.Local),
    ];

    /// <summary>Returns whether all sessions have passed.</summary>
    public bool Run(IEnumerable<int> seeds, int threads)
    {
        var played = new ConcurrentBag<Tour>();
        Console.WriteLine($"{"seed",6}  {"session",-14}{"replies",8}{"faults",8}{"kills",8}{"moves",8}{"minutes",9}{"screens",9}");
        Parallel.ForEach(
            Partitioner.Create(seeds, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = threads },
            seed => played.Add(Play(seed)));
        Report([.. played]);
        return played.All(tour => tour.Failures.Count == 0);
    }

    private Tour Play(int seed)
    {
        var kind = Kinds[(seed - 1) % Kinds.Length];
        using var tour = Session.Open(kind, Path.Combine(pictures, $"seed-{seed}"));
        tour.Variables["seed"] = $"{seed}";
        tour.Variables["disturbances"] = $"{disturbances}";
        tour.Variables["latency"] = Latencies[seed % Latencies.Length];
        // Different dates bring different events. Each kind of session meets several starts.
        tour.Date = Starts[(seed + seed / Kinds.Length) % Starts.Length](new Random(seed));
        _ = tour.PlayAndDraw().Count();

        var tally = tour.Tally;
        var row = $"{seed,6}  {kind,-14}{tour.Variables["latency"],6} s"
            + $"{tally.Faults,8}{tally.Kills,8}{tally.Moves,8}{tally.Seconds / 60,9:0}{tour.Opened.Count,9}";
        Console.WriteLine(string.Join('\n', [row + (tour.Failures.Count == 0 ? "" : "  FAILED"), .. tour.Failures]));
        return tour;
    }

    private static void Report(Tour[] tours)
    {
        var tallies = Array.ConvertAll(tours, tour => tour.Tally);
        var sessionsOf = Opener.Controllers.ToDictionary(Opener.TemplateOf, screen => tours.Count(tour => tour.Opened.Contains(screen)));
        PrintList("Booked", Counted(tallies.SelectMany(tally => tally.Bookings)));
        PrintList("Refused", Counted(tallies.SelectMany(tally => tally.Refusals)));
        PrintList("Reached, with the number of sessions", sessionsOf.Where(screen => screen.Value > 0).Select(Describe));
        PrintList("Not reached", sessionsOf.Where(screen => screen.Value == 0).Select(screen => screen.Key));
        Console.WriteLine(
            $"\n{tallies.Sum(tally => tally.Faults)} faults and {tallies.Sum(tally => tally.Kills)} kills in "
            + $"{tallies.Sum(tally => tally.Seconds) / 3600:0.0} hours of play; {tallies.Sum(tally => tally.Bookings.Count)} bookings and "
            + $"{tallies.Sum(tally => tally.Comparisons)} comparisons checked; "
            + $"{sessionsOf.Count(screen => screen.Value > 0)} of {sessionsOf.Count} screens and popups reached.");
        Console.WriteLine($"{tours.Count(tour => tour.Failures.Count == 0)} of {tours.Length} sessions pass.");
    }

    private static IEnumerable<string> Counted(IEnumerable<string> items) => items.CountBy(item => item).Select(Describe);

    private static string Describe(KeyValuePair<string, int> entry) => $"{entry.Key} ({entry.Value})";

    private static void PrintList(string title, IEnumerable<string> items) =>
        Console.WriteLine($"\n{title}: {string.Join(", ", items.Order(StringComparer.Ordinal).DefaultIfEmpty("none"))}");
}
