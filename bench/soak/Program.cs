using System.CommandLine;
using System.Text;
using Orvane.Bench;
using Orvane.Server;

// A time zone with summer time, because some sessions run over the change to it.
Environment.SetEnvironmentVariable("TZ", "Europe/Berlin");
TimeZoneInfo.ClearCachedData();

var seed = new Option<int>("--seed") { Description = "The first session's seed; the others count up.", DefaultValueFactory = _ => 1 };
var sessions = new Option<int>("--sessions") { Description = "One for each seed.", DefaultValueFactory = _ => 16 };
var faults = new Option<int>("--faults") { Description = "Faults and kills per session.", DefaultValueFactory = _ => 150 };
var threads = new Option<int>("--threads") { DefaultValueFactory = _ => Math.Max(1, Environment.ProcessorCount - 2) };
var pictures = new PathOption("--pictures")
{
    Description = "The folder for the last picture of a failed session.",
    DefaultValueFactory = _ => "pictures",
    Recursive = true,
};
var command = new RootCommand("Plays with random input under network faults and kills. Fails on an error, a hang or a wrong booking.")
{
    seed, sessions, faults, threads, pictures,
};
var count = new Option<int>("--rounds") { Description = "At least 20.", DefaultValueFactory = _ => 50 };
var memory = new Command("memory", "Plays rounds of home, battle, result and gacha. Fails if memory or live objects keep growing.")
{
    count,
};
memory.SetAction(options => MemorySoak.Run(options.GetValue(count), options.GetRequiredValue(pictures)) ? 0 : 1);
command.Add(memory);
command.SetAction(options =>
    new MonkeySoak(options.GetValue(faults), options.GetRequiredValue(pictures))
        .Run(Enumerable.Range(options.GetValue(seed), options.GetValue(sessions)), options.GetValue(threads)) ? 0 : 1);
// Failures quote Japanese texts, which the code pages of most Windows systems lack.
Console.OutputEncoding = Encoding.UTF8;
return command.Parse(args).Invoke();
