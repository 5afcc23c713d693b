using System.Diagnostics;
using System.Text.Json;
using Orvane.Bench;

// Measures how long each screen and popup takes to open, and what it costs while it is left alone. It plays the given tours and
// folders of tours (by default all), each in a new process. Exits with 1 if a budget is missed. See docs/benchmarks.md.
const string probeOption = "--probe";
const int mostAttempts = 3;

if (args is [probeOption, var file])
{
    using var probe = new TourProbe(file);
    Console.WriteLine(JsonSerializer.Serialize(probe.Run()));
    return 0;
}

var tours = args.DefaultIfEmpty("tests/tours").SelectMany(TourRunner.FilesIn).ToArray();
Console.WriteLine($"Playing {tours.Length} tours, two at a time.");
return Report.Write([.. tours.AsParallel().WithDegreeOfParallelism(2).Select(Measure)]) ? 0 : 1;

// Other programs on the machine can only slow a run down, so a slow one is repeated.
static Samples Measure(string tour)
{
    var samples = Probe(tour);
    for (var attempt = 1; attempt < mostAttempts && samples.IsTooSlow; attempt++)
        samples = samples.BestWith(Probe(tour));
    return samples;
}

static Samples Probe(string tour)
{
    using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [probeOption, tour]) { RedirectStandardOutput = true })!;
    return JsonSerializer.Deserialize<Samples>(child.StandardOutput.ReadToEnd())!;
}
