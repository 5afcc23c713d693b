using System.CommandLine;
using Orvane.Battles;
using Orvane.Bench;
using Orvane.Desktop;
using Orvane.Testing;

const double RequiredWinRate = 0.75;

var chapters = new Argument<int[]>("chapters") { Description = "Chapter ids; all chapters if none are given." };
var battles = new Option<int>("--battles") { Description = "Battles per chapter.", DefaultValueFactory = _ => 8 };
var threads = new Option<int>("--threads") { DefaultValueFactory = _ => Math.Max(1, Environment.ProcessorCount - 2) };
var beginner = new Option<bool>("--beginner") { Description = "Plays slowly with level 1 cats, and without skills or bomb." };
var command = new RootCommand("Plays whole battles with each chapter's intended team. Fails if fewer than three in four are won.")
{
    chapters, battles, threads, beginner,
};
command.SetAction(options =>
{
    var ids = options.GetValue(chapters) ?? [];
    var isBeginner = options.GetValue(beginner);
    var teams = Team.LoadAll().Where(team => ids.Length == 0 || ids.Contains(team.Chapter)).ToList();
    if (ids.Except(teams.Select(team => team.Chapter)).ToList() is { Count: > 0 } missing)
    {
        Console.WriteLine($"teams.csv has no team for chapter {string.Join(", ", missing)}.");
        return 1;
    }
    var failures = 0;
    Console.WriteLine($"{"chapter",8}{"won",8}{"ship left",12}{"seconds",10}");
    Parallel.ForEach(teams, new ParallelOptions { MaxDegreeOfParallelism = options.GetValue(threads) }, team =>
    {
        var (played, bot) = isBeginner ? (team with { CatLevel = 1, ShipLevel = 1 }, BattleBot.Beginner) : (team, BattleBot.Average);
        if (!Measure(played, bot, options.GetValue(battles)))
            Interlocked.Increment(ref failures);
    });
    Console.WriteLine($"{teams.Count - failures} of {teams.Count} chapters pass.");
    return failures == 0 ? 0 : 1;
});
return command.Parse(args).Invoke();

static bool Measure(Team team, BattleBot bot, int count)
{
    try
    {
        var results = Enumerable.Range(0, count).Select(seed => Play(team, bot, seed)).ToList();
        var winRate = results.Average(result => result.HasWon ? 1 : 0);
        var (ship, seconds) = (results.Average(result => result.Ship), results.Average(result => result.Seconds));
        Console.WriteLine($"{team.Chapter,8}{winRate,8:P0}{ship,12:P0}{seconds,10:0}{(winRate < RequiredWinRate ? "  too hard" : "")}");
        return winRate >= RequiredWinRate;
    }
    catch (Exception fault)
    {
        Console.WriteLine($"{team.Chapter,8}  {fault.Message}");
        return false;
    }
}

static (bool HasWon, float Ship, float Seconds) Play(Team team, BattleBot bot, int seed)
{
    using var game = team.Start(seed);
    var hasWon = game.Play(bot, new Random(seed)) ?? throw new TimeoutException($"The battle with seed {seed} did not end.");
    var result = (hasWon, Math.Max(0, DefenseLineUnit.Instance!.LifeRate), BattleGame.Battle.BattleTime.ElapsedTime);
    if (BattleGame.Battle.UnitManager.FindAll().Exists(unit => unit.Life <= 0 && !unit.IsDefenseLine))
        throw new InvalidOperationException($"A unit without life is still in the field (seed {seed}).");
    return result;
}
