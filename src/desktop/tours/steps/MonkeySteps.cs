/*
 * Plays all players of a tour at random at the same time, and finds leaks by comparing two
 * censuses of live objects and routines. The monkey step pulls one frame from each player's
 * enumerator per round, and the shared tally decides when it ends. The level step needs an earlier
 * census in the same tour.
 */
namespace Orvane.Desktop;

/// <summary>Steps for random input under faults, and for finding leaks.</summary>
internal static class MonkeySteps
{
    /// <summary>An effect or a timer may come and go on an idle screen.</summary>
    private const int Tolerance = 1;

    /// <summary>Gives every player a monkey, until they have together survived so many faults and kills.</summary>
    [Step("monkey")]
    private static IEnumerable<int> PlayAtRandom(Tour tour, int seed, int disturbances)
    {
        var (tally, faults) = (tour.Tally, tour.Server.Faults);
        // Each monkey gets its own repeatable seed: seed 3 gives 30 to the first player and 31 to
        // the second.
        var monkeys = tour.Players.Select((player, index) => (Player: player, Monkey: new Monkey(player, seed * 10 + index))).ToList();
        var plays = monkeys.ConvertAll(entry => entry.Player.InGame(entry.Monkey.Play()).GetEnumerator());
        tour.Trace = () => string.Join('\n', monkeys.Select((entry, index) =>
            $"The last moves of monkey {index + 1}:\n  {string.Join("\n  ", entry.Monkey.Events)}"));
        faults.Struck += OnStruck;
        // The goal is relative to the running tally: with 40 disturbances counted and 10 asked
        // for, it stops at 50, or later while a monkey is still in doubt.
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

    [Step("census", Settles = true)]
    private static void TakeCensus(TourPlayer player) => player.Tour.Censuses.Add(Census.Of(player.Game));

    [Step("expect level", Settles = true)]
    private static void ExpectLevel(TourPlayer player)
    {
        var then = player.Tour.Censuses.FirstOrDefault() ?? throw new TourException("\"expect level\" needs an earlier \"census\".");
        var now = Census.Of(player.Game);
        // Only growth fails: from 100 objects, 101 passes and 102 does not.
        if (now.Objects > then.Objects + Tolerance || now.Routines > then.Routines + Tolerance)
            throw new TourException($"Something has leaked: {then} has become {now}.");
    }
}
