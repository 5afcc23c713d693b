/*
 * Reads the options, plays one journey and returns its result as the exit code: 0 when it played
 * to its end, 1 after a failure. The options become a Plan, and the diary opened from the data
 * folder tells the journey where to continue. Without --data the journey gets a temporary folder,
 * so nothing carries over to the next run.
 */
using System.CommandLine;
using System.Text;
using Orvane.Bench;
using Orvane.Server;

var days = new Option<int?>("--days") { Description = "Play to the end of this day, even past the ending. Otherwise, stop at the ending." };
var seed = new Option<int>("--seed") { Description = "Seeds the game, the server and the player.", DefaultValueFactory = _ => 1 };
var unaided = new Option<bool>("--unaided") { Description = "Never draw a capsule or take a helper." };
var beginner = new Option<bool>("--beginner") { Description = "Fight slowly, and without skills or bomb." };
var data = new PathOption("--data") { HelpName = "FOLDER", Description = "Keep the data folder here, and continue from it." };
var pictures = new PathOption("--pictures")
{
    HelpName = "FOLDER",
    Description = "Where the picture of a failure is written.",
    DefaultValueFactory = _ => "pictures",
};
var verbose = new Option<bool>("--verbose") { Description = "Print every activity and battle." };
var command = new RootCommand("Plays the game through its screens, day after day, from the first start to the ending.")
{
    days, seed, unaided, beginner, data, pictures, verbose,
};
command.SetAction(options =>
{
    var kept = options.GetValue(data);
    var folder = kept ?? Directory.CreateTempSubdirectory("milfio-").FullName;
    try
    {
        var plan = new Plan(options.GetValue(seed), options.GetValue(days), options.GetValue(unaided), options.GetValue(beginner));
        // Disposed when the try block ends, before the finally block deletes the folder that the
        // game was using.
        using var journey = new Journey(plan, folder, options.GetRequiredValue(pictures), Diary.Open(folder, options.GetValue(verbose)));
        return journey.TryPlay() ? 0 : 1;
    }
    finally
    {
        // A folder named by the user stays, also after a failure, so that a later run can
        // continue.
        if (kept is null)
            Directory.Delete(folder, recursive: true);
    }
});
// Failures quote Japanese texts, which the code pages of most Windows systems lack.
Console.OutputEncoding = Encoding.UTF8;
return command.Parse(args).Invoke();
