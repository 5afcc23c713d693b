using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>The rewards of a win, worked out by hand from the game's records.</summary>
public sealed class BattleRewardTests : IDisposable
{
    private readonly TestGame _game = StartAt.Title("two-worlds");

    private static GameData Data => GameData.Instance;

    // Chapter 1 pays 200 to 239 coins. Its stars need 85, 70 and 55 seconds and pay 1, 1 and 2 diamonds; its first clear pays 1.
    [Theory]
    [InlineData("first clear, three stars", 0, 50, true, false, 5, 300, 359, 3)]
    [InlineData("first clear, no star", 0, 86, true, false, 1, 200, 239, 3)]
    [InlineData("from one star to three", 85, 55, true, false, 3, 300, 359, 0)]
    [InlineData("a slower repeat pays by its own time", 50, 80, true, false, 0, 220, 263, 0)]
    [InlineData("coin campaign", 50, 60, true, true, 0, 520, 622, 0)]
    [InlineData("guest", 0, 50, false, false, 0, 300, 359, 0)]
    public void A_win_pays_by_its_stars_and_role(
        string name, float earlierTime, float time, bool isMaster, bool isCampaign, int diamonds, int minCoins, int maxCoins, int unlocked)
    {
        Data.Chapters.Clear();
        Data.timeCampaigns = isCampaign ? [new TimeCampaign { type = TimeCampaignType.CoinReward }] : [];
        var chapter = isMaster ? Data.Chapters.Add(1) : new Chapter(1);
        if (earlierTime > 0)
            Win(chapter, earlierTime);
        var (diamondsBefore, coinsBefore) = (Data.Player.PricedCoin, Data.Player.NormalCoin);

        var reward = Win(chapter, time, isMaster);
        Assert.Equal(
            (name, diamonds, unlocked, 30, isMaster ? 0 : 50),
            (name, Data.Player.PricedCoin - diamondsBefore, reward.Chapters.Count, reward.exp, reward.DuvereCoin));
        Assert.InRange(Data.Player.NormalCoin - coinsBefore, minCoins, maxCoins);
        Assert.Equal(isMaster, Data.Chapters.Contains(1));
    }

    /// <summary>The three materials of the first world drop with 25, 20 and 10 %.</summary>
    [Fact]
    public void Materials_drop_as_often_as_the_record_says()
    {
        var before = Data.EvolutiveItems.Belongings.Sum(item => item.Count);
        for (var i = 0; i < 100; i++)
            Win(Data.Chapters.Find(1)!, 50);
        Assert.InRange(Data.EvolutiveItems.Belongings.Sum(item => item.Count) - before, 35, 75);
    }

    [Fact]
    public void Experience_is_rounded_up_and_skips_the_helpers_slot()
    {
        var status = StatusOf(Data.Chapters.Find(1)!);
        (status.playerExpRate, status.partyExpRate) = (1.05f, 1.11f);
        Party?[] units = [new(7), null, new(2), null, null, new(1)];
        var battle = new BattleParameter { sharedProperty = new() { parties = new() { [0] = units } } };
        Data.BattleReward.Gain(Data.Chapters.Find(1)!, 50, status, battle, 0);
        Assert.Equal(72, Data.Player.Rank.Experience);
        Assert.Equal((7, 34), Data.BattleReward.Parties.Select(party => (party.Id, party.Experience)).Single());
    }

    [Theory]
    [InlineData(false, 0, 20)]
    [InlineData(true, 999, 10)]
    [InlineData(false, 1000, 0)]
    public void A_helper_pays_once_a_day_up_to_the_daily_limit(bool isStranger, int earnedToday, int coins)
    {
        Data.Player.AddDailyHelpedCoin(earnedToday);
        var helper = new Friend { followable = isStranger };
        Win(Data.Chapters.Find(1)!, 50, helper: helper);
        Win(Data.Chapters.Find(1)!, 50, helper: helper);
        Assert.Equal(600 + coins, Data.Player.DuvereCoin);
        Assert.False(helper.Rewardable);
    }

    [Fact]
    public void The_first_clear_of_an_areas_first_chapter_can_earn_the_best_time_reward_once()
    {
        var (first, second) = (Data.Chapters.Add(60031), Data.Chapters.Add(60032));
        Assert.Empty(PresentsOf(Win(second, 2)));
        Assert.Equal(
            [
                "「三時までに帰ろう」の報酬 Lv.3 全て★以上", "「三時までに帰ろう」の報酬 Lv.3 全て★★以上",
                "「三時までに帰ろう」の報酬 Lv.3 全て★★★以上", "「三時までに帰ろう」の報酬 Lv.3\n 目標クリアタイム達成",
            ],
            PresentsOf(Win(first, 3)));
        Assert.Empty(PresentsOf(Win(first, 2)));
    }

    [Theory]
    [InlineData(0, 99, new int[0])]
    [InlineData(99, 600, new[] { 100, 300, 600 })]
    [InlineData(100, 300, new[] { 300 })]
    public void Challenge_rewards_are_those_between_the_two_totals(int before, int after, int[] points)
    {
        var chapter = Data.Chapters.Add(130001);
        (chapter.ChallengeInfo!.PreviousPoint, chapter.ChallengeInfo.CurrentPoint) = (before, after);
        Assert.Equal(points, BattleReward.FindGainableChallengeRewards(chapter).Select(reward => reward.point));
    }

    [Fact]
    public void A_repeating_challenge_reward_is_gained_once_per_step()
    {
        var chapter = Data.Chapters.Add(130001);
        var info = chapter.ChallengeInfo!;
        var reward = info.ChallengeForm!.RepeatRewards[0];
        (info.PreviousPoint, info.CurrentPoint) = (reward.beginPoint + reward.perPoint, reward.beginPoint + 4 * reward.perPoint);
        Assert.Equal(3, BattleReward.FindGainableChallengeRepeatRewards(chapter).Count(gained => gained == reward));
    }

    [Fact]
    public void A_guest_without_the_advent_chapter_can_win_its_unit_and_reports_no_count_of_the_masters()
    {
        Data.Chapters.Remove(70001);
        var masters = new Chapter(70001);
        masters.AddAdventUnitCount(5);
        Assert.Contains(Enumerable.Range(0, 40), _ => PresentsOf(Win(masters, 50, isMaster: false)).Contains("「大王、おしのびで来る」の報酬"));
        Assert.False(Data.Chapters.Contains(70001));

        Data.Chapters.Add(70001);
        var sent = (List<object>)new ResultRequest(Data.BattleReward, masters, null, BattleMode.Multi).CreateParameters()["chapters"];
        Assert.Equal(0, ((Dictionary<string, object>)sent.Single())["advent_gain_count"]);
    }

    [Fact]
    public void A_new_result_keeps_nothing_of_the_previous_one()
    {
        var result = ResultData.Instance;
        foreach (var (id, runningRewards) in new[] { (60011, 3), (1, 0) })
        {
            var chapter = Data.Chapters.Add(id);
            var quest = QuestParameterFactory.Create(chapter.Type!.Value)!;
            quest.Chapter = chapter;
            result.Set(new BattleParameter { questParameter = quest }, Win(chapter, 10));
            Assert.Equal((runningRewards, runningRewards > 0), (result.RunningRewards.Length, result.RunningBestTimeReward is not null));
        }
    }

    public void Dispose() => _game.Dispose();

    private static string[] PresentsOf(Reward reward) =>
        [.. reward.GetObjects<Present>(RewardType.Present).Select(present => present.description)];

    private static DefenseLineStatus StatusOf(Chapter chapter)
    {
        var status = new DefenseLineStatus();
        status.Initialize(Data.Ships.Current!, chapter);
        return status;
    }

    /// <summary>The master plays alone, a guest in a room.</summary>
    private static BattleReward Win(Chapter chapter, float time, bool isMaster = true, Friend? helper = null)
    {
        var mode = isMaster ? BattleMode.Single : BattleMode.Multi;
        var battle = new BattleParameter { IsMasterClient = isMaster, battleMode = mode, Friend = helper };
        Data.BattleReward.Gain(chapter, time, StatusOf(chapter), battle, playerIndex: 0);
        return Data.BattleReward;
    }
}
