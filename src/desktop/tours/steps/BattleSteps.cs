using System.Numerics;
using Orvane.Battles;
using Orvane.LoadingPopups;

namespace Orvane.Desktop;

/// <summary>Steps that start and play battles.</summary>
internal static class BattleSteps
{
    public const double LongestBattle = 600;

    /// <summary>Unlocks the chapter if necessary, then pays for and starts a solo battle with the current deck.</summary>
    [Step("battle start", Settles = true)]
    private static IEnumerable<int> Start(TourPlayer player, int chapter)
    {
        if (!GameData.Instance.Chapters.Contains(chapter))
        {
            var stored = player.OnServer;
            stored.AddChapter(chapter);
            player.Tour.Server.Change(stored);
            AppNet.Synchronize();
            foreach (var frame in player.Settle())
                yield return frame;
        }
        var data = GameData.Instance;
        player.Game.Routines.Start(BattleController.Challenge(new BattleParameter
        {
            questParameter = Opener.QuestParameterOf($"{chapter}"),
            battleMode = BattleMode.Single,
            sharedProperty = new() { ship = data.Ships.Current, parties = new() { [0] = [.. data.Parties.Deck.Current] } },
        }));
        foreach (var frame in WaitForStart(player))
            yield return frame;
    }

    /// <summary>Plays fairly until the battle is decided, or for the given time.</summary>
    [Step("battle play")]
    private static IEnumerable<int> Play(TourPlayer player, double seconds = double.PositiveInfinity)
    {
        var end = player.Game.Time.Real + seconds;
        return PlayUntil(player, () => player.Game.Time.Real >= end);
    }

    [Step("battle play until")]
    private static IEnumerable<int> PlayUntilShown(TourPlayer player, Target target)
    {
        bool IsShown() => target.FindAll(player.Game).Count > 0;
        return PlayUntil(player, IsShown).Concat(player.Until(IsShown, $"The battle ended before {target} appeared."));
    }

    /// <summary>Defeats every enemy as it appears. The waves, the judgement and the result run as usual.</summary>
    [Step("battle win")]
    private static IEnumerable<int> Win(TourPlayer player) => Decide(player, unit => unit is EnemyUnit, isWon: true);

    /// <summary>Makes every treasure and slate roll of the running battle hit, and doubles the experience.</summary>
    [Step("battle luck")]
    private static IEnumerable<int> Luck(TourPlayer player)
    {
        foreach (var frame in WaitForStart(player))
            yield return frame;
        MakeLucky();
    }

    public static void MakeLucky()
    {
        var status = DefenseLineUnit.Instance!.Status!;
        (status.slatePieceRate, status.playerExpRate, status.partyExpRate) = (1, 2, 2);
        status.treasureRates = [[0, 0, 1], [0, 0, 1], [0, 0, 1]];
    }

    [Step("battle lose")]
    private static IEnumerable<int> Lose(TourPlayer player) => Decide(player, unit => unit.IsDefenseLine, isWon: false);

    /// <summary>Takes all life from the matching units that this client owns.</summary>
    public static void Defeat(Battle battle, Func<Unit, bool> isDefeated)
    {
        var living = battle.UnitManager.FindAll().OfType<Unit>().Where(unit => unit is { IsMine: true, Life: > 0 });
        foreach (var unit in living.Where(isDefeated))
            unit.IncreaseLife(-unit.Life);
    }

    /// <summary>Waits until the fighting begins, dismissing the tips that precede a solo battle.</summary>
    public static IEnumerable<int> WaitForStart(TourPlayer player)
    {
        foreach (var frame in player.Until(() => Battle.HasInstance && Battle.Instance.IsPlay, "No battle has started."))
        {
            var asksForTap = LoadingPopupController.Instance?.GetRootObject<LoadingPopup>() is { Interactable: true };
            foreach (var next in asksForTap ? player.Input.Hold(new Vector2(320, 568), seconds: 0) : [frame])
                yield return next;
        }
    }

    private static IEnumerable<int> PlayUntil(TourPlayer player, Func<bool> isDone)
    {
        var end = player.Game.Time.Real + LongestBattle;
        foreach (var frame in WaitForStart(player).Concat(BattleBot.Average.Play(player.Game, new Random(1))))
        {
            yield return frame;
            // Stopping in the middle of a drag would leave the touch down.
            if (!player.Game.Input.IsHeld && isDone())
                yield break;
            if (player.Game.Time.Real > end)
                throw new TourException($"The battle did not end within {LongestBattle} seconds.");
        }
    }

    private static IEnumerable<int> Decide(TourPlayer player, Func<Unit, bool> isDefeated, bool isWon)
    {
        foreach (var frame in WaitForStart(player))
            yield return frame;
        var battle = Battle.Instance;
        foreach (var frame in player.Until(() => battle.IsGameOver, "The battle did not end.", LongestBattle))
        {
            Defeat(battle, isDefeated);
            yield return frame;
        }
        if (battle.IsSuccess != isWon)
            throw new TourException($"The battle was {(isWon ? "lost" : "won")}.");
    }
}
