using System.Text.Json;
using Orvane;
using Orvane.Assets;
using Orvane.Bench;
using Orvane.Testing;
using Clock = System.Diagnostics.Stopwatch;

// Measures loading from bundles that are already downloaded. Run it in Release.
using var test = TestGame.Downloading();
Request("records");
Asset.Terminate();

var start = Clock.GetTimestamp();
Request("records");
Console.WriteLine($"{"first request after a start",-44}{Clock.GetElapsedTime(start).TotalMilliseconds,10:0.000} ms");

var package = Package.Open(Directory.GetFiles(test.Game.Data.PathOf(Asset.AssetBundlePath), "database.*").Single());
var data = package.Read("settings/AssetDatabase.json")!;
Report("opening the database", () => RecordReader.Create(test.Game.Library.TypeRegistry, nameof(DataAsset), data, nameof(Database)));
Report("  JSON parsing only", () => JsonDocument.Parse(data).Dispose());

var cats = Asset.FindAssetNames<PartyForm>();
start = Clock.GetTimestamp();
foreach (var cat in cats)
    Asset.Load<PartyForm>(cat);
Console.WriteLine($"{"a record for the first time",-44}{Clock.GetElapsedTime(start).TotalMilliseconds / cats.Length,10:0.0000} ms");
Report("a record", () => Asset.Load<PartyForm>(7));
Report("all records of a family", () => _ = Asset.LoadAll<PartyForm>().ToArray());
Report("checksum of a chapter", () => Asset.Load<ChapterForm>(1)!.IsValid());
Report("load and unload ten characters", () =>
{
    for (var id = 11; id <= 20; id++)
        Asset.AddToRequest($"unit_{id:D3}.prefab", Asset.DependencyMode.None);
    Request("cats");
    Asset.Unload("cats", forced: true);
});

void Request(string reference)
{
    Asset.Request(null, dontShowLoading: true, reference);
    test.RunUntil(() => !Asset.IsLoading, frames: 6000);
}

static void Report(string name, Action action) => Console.WriteLine($"{name,-44}{Benchmark.Measure(action).Time,10:0.0000} ms");
