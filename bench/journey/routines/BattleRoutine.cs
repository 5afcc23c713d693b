/*
 * Takes one solo battle through deck selection, the fight and the screens after it, and records
 * the outcome in the diary. Fight navigates, looks for a helper unless the plan forbids it, and
 * starts; Finish can also be called alone for a battle that is already opening. The bot supplies
 * the frames until it ends or the time limit passes. A wrong chapter or a battle that does not end
 * throws before an entry is written.
 */
using Orvane.Battles;

namespace Orvane.Bench;

/// <summary>Plays a solo battle from the map to its result, without paying to continue.</summary>
internal sealed class BattleRoutine(Plan plan, Hand hand, Navigator navigator, Diary diary, Random random)
{
    private readonly BattleBot _bot =
        (plan.IsBeginner ? BattleBot.Beginner : BattleBot.Average) with { SlotCount = BattleEnergy.SlotCount };

    private static GameData Data => GameData.Instance;

    /// <summary>Returns whether the battle was won.</summary>
    public bool Fight(ChapterForm chapter, BattlePurpose purpose)
    {
        diary.Begin($"chapter {chapter.id} ({purpose})");
        navigator.OpenDeck(chapter);
        if (!plan.IsUnaided)
            ChooseHelper();
        hand.Step("tap StartBtn");
        return Finish(chapter, purpose);
    }

    /// <summary>Plays the battle that is opening, and leaves its result. Returns whether it was won.</summary>
    public bool Finish(ChapterForm chapter, BattlePurpose purpose)
    {
        // Read before the battle, because a win can change it: after the last open chapter of
        // world 2, Leg would already name world 3.
        var (player, leg) = (hand.Player, MainQuest.Leg);
        var team = Data.Parties.Deck.Current.OfType<Party>().ToArray();
        // OfType has dropped the empty slots, so they do not lower the average. Round takes halves
        // to the even number: 12.5 gives 12.
        var (rank, level) = (Data.Player.Rank.Value, (int)Math.Round(team.Average(cat => cat.Level)));
        hand.Run(BattleSteps.WaitForStart(player));
        var (battle, end) = (Battle.Instance, player.Game.Time.Real + BattleSteps.LongestBattle);
        if (battle.Chapter.Id != chapter.id)
            throw new TourException($"The battle of chapter {battle.Chapter.Id} has started instead.");
        hand.Run(_bot.Play(player.Game, random).TakeWhile(_ => player.Game.Time.Real < end));
        if (!battle.IsGameOver)
            throw new TourException($"The battle did not end within {BattleSteps.LongestBattle} seconds.");

        var isWon = battle.IsSuccess;
        // Saved before the result screens, so a failure there does not lose the battle, and
        // LossesAt counts it at once.
        diary.Add(new BattleEntry(diary.Day, leg, chapter.id, purpose, isWon, rank, level));
        diary.Note(
            $"  {(isWon ? "won" : "LOST")} in {battle.BattleTime.ElapsedTime:0} s, ship at {DefenseLineUnit.Instance!.LifeRate:P0}, with "
            + string.Join(' ', battle.Energy.Parties.OfType<Party>().Select(cat => $"{cat.Id}L{cat.Level}")));
        if (isWon)
            LeaveResult();
        else
            GiveUp();
        return isWon;
    }

    /// <summary>Takes the first helper whose cat is not in the deck.</summary>
    private void ChooseHelper()
    {
        hand.Tap($"Deck{Data.Parties.Deck.CurrentId}/HelpBtn");
        // An empty deck slot gives a null id, which differs from a helper's and so rules none out.
        var helper = hand.Player.Game.Scene.Root.AllInChildren<HelpPanel>()
            .Find(row => Data.Parties.Deck.Current.All(cat => cat?.Id != row.Friend.Party!.Id));
        if (helper is null)
            hand.Back();
        else
            hand.Tap(helper.Object.Name);
    }

    private void LeaveResult()
    {
        hand.Step("result skip");
        hand.Tap("ResultTop/OkBtn");
        navigator.ClearTheWay();
        hand.Tap(hand.CanTap("NextBtn") ? "NextBtn" : "OkBtn");
        if (Hand.Front is ResultFriendPopupController)
            hand.Tap("FollowBtn");
    }

    private void GiveUp()
    {
        hand.Tap("QuitBtn");
        // The battle must be gone before Look waits for the next screen to settle.
        hand.Run(hand.Player.Until(() => !Battle.HasInstance, "The lost battle does not close."));
        hand.Look();
    }
}
