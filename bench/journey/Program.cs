using System.CommandLine;
using Orvane.Bench;

const int LongestJourney = 60;

var days = new Option<int?>("--days") { Description = "Stop after this day. Without it, play to the ending." };
var seed = new Option<int>("--seed") { Description = "Seeds the game, the server and the player.", DefaultValueFactory = _ => 1 };
var data = new Option<string>("--data") { HelpName = "FOLDER", Description = "Keep the data folder here, and continue from it." };
var pictures = new Option<string>("--pictures")
{
    HelpName = "FOLDER",
    Description = "Where the picture of a failure is written.",
    DefaultValueFactory = _ => "pictures",
};
var verbose = new Option<bool>("--verbose") { Description = "Print every activity and battle." };
var command = new RootCommand("Plays the game through its screens, day after day, from the first start to the ending.")
{
    days, seed, data, pictures, verbose,
};
command.SetAction(options =>
{
    var kept = options.GetValue(data);
    var folder = kept ?? Directory.CreateTempSubdirectory("milfio-").FullName;
    try
    {
        var diary = Diary.Open(folder, options.GetValue(verbose));
        using var journey = new Journey(folder, options.GetRequiredValue(pictures), options.GetValue(seed), diary);
        var isSound = journey.TryPlay(options.GetValue(days) ?? LongestJourney);
        diary.PrintWorlds();
        if (!isSound || diary.HasEnded || options.GetValue(days) is not null)
            return isSound ? 0 : 1;
        Console.WriteLine($"FAILED: the ending was not reached in {LongestJourney} days.");
        return 1;
    }
    finally
    {
        if (kept is null)
            Directory.Delete(folder, recursive: true);
    }
});
return command.Parse(args).Invoke();
