using System.Collections.Concurrent;
using System.Globalization;
using Orvane.Battles;
using Orvane.Testing;

// Plays whole battles and prints the results: "battles [count] [cat level] [seconds between launches] [aim error]". The battles are
// spread over the first ten stages. Exits with 1 if a battle got stuck or left state behind.
float Argument(int index, float usual) => index < args.Length ? float.Parse(args[index], CultureInfo.InvariantCulture) : usual;
var (number, level, rest, error) = ((int)Argument(0, 100), (int)Argument(1, 1), Argument(2, 4.2f), Argument(3, 0.3f));
const int stages = 10;

var results = new ConcurrentBag<(int Stage, bool HasWon, float Ship, float Seconds)>();
var faults = new ConcurrentBag<string>();
Parallel.For(0, number, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 2) }, seed =>
{
    var stage = 1 + seed % stages;
    try
    {
        using var game = new BattleGame(stage, seed, level);
        var hasWon = game.Play(new Random(seed), rest, error);
        if (hasWon is null)
            throw new TimeoutException("The battle did not end.");
        if (BattleGame.Battle.UnitManager.FindAll().Exists(unit => unit.Life <= 0 && !unit.IsDefenseLine))
            throw new InvalidOperationException("A unit with no life left is still on the field.");
        results.Add((stage, hasWon.Value, Math.Max(0, DefenseLineUnit.Instance!.LifeRate), BattleGame.Battle.BattleTime.ElapsedTime));
        game.Leave();
        if (game.Test.Game.Time.Scale != 1)
            throw new InvalidOperationException($"The time scale is {game.Test.Game.Time.Scale} after the battle.");
    }
    catch (Exception fault)
    {
        faults.Add($"stage {stage}, seed {seed}: {fault.Message}");
    }
});

Console.WriteLine($"{"stage",5}{"won",8}{"ship left",12}{"seconds",10}");
foreach (var stage in results.GroupBy(result => result.Stage).OrderBy(stage => stage.Key))
{
    Console.WriteLine(
        $"{stage.Key,5}{stage.Average(result => result.HasWon ? 1 : 0),8:P0}{stage.Average(result => result.Ship),12:P0}{stage.Average(result => result.Seconds),10:0}");
}
foreach (var fault in faults)
    Console.Error.WriteLine(fault);
return faults.IsEmpty ? 0 : 1;
