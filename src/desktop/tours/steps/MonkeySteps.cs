namespace Orvane.Desktop;

/// <summary>Steps for random input under faults, and for finding leaks.</summary>
internal static class MonkeySteps
{
    /// <summary>Gives every player a monkey, until they have together survived so many faults and kills.</summary>
    [Step("monkey")]
    private static IEnumerable<int> PlayAtRandom(Tour tour, int seed, int disturbances)
    {
        var (tally, faults) = (tour.Tally, tour.Server.Faults);
        var monkeys = tour.Players.Select((player, index) => (Player: player, Monkey: new Monkey(player, seed * 10 + index))).ToList();
        var plays = monkeys.ConvertAll(entry => entry.Player.InGame(entry.Monkey.Play()).GetEnumerator());
        tour.Trace = () => string.Join('\n', monkeys.Select((entry, index) =>
            $"The last moves of monkey {index + 1}:\n  {string.Join("\n  ", entry.Monkey.Events)}"));
        faults.Struck += OnStruck;
        for (var end = tally.Disturbances + disturbances; tally.Disturbances < end || monkeys.Exists(entry => entry.Monkey.IsInDoubt);)
        {
            plays.ForEach(play => play.MoveNext());
            tally.Seconds += Tour.FrameLength;
            yield return 0;
        }
        faults.Struck -= OnStruck;
        faults.Clear();

        void OnStruck(string fault)
        {
            tally.Faults++;
            monkeys.ForEach(entry => entry.Monkey.Record($"fault {fault}"));
        }
    }
}
