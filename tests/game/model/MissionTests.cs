using Orvane.MissionSelects;

namespace Orvane.Tests;

public sealed class MissionTests : IDisposable
{
    private readonly TestGame _test = StartAt.Home("two-worlds");

    private static Achievement Achievement => GameData.Instance.Achievement;
    private static Belongings.MissionBelongings Owned => MissionData.Instance.Missions;
    private static Belongings.LimitedMissionBelongings Limited => MissionData.Instance.LimitedMissions;
    private static int[] Announced => [.. MissionTickerQueue.SharedInstance.Missions.Select(mission => mission.Id)];

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_completed_mission_unlocks_and_announces_successors_that_are_already_met()
    {
        Achievement.AddToRecord(MissionGroup.QuestClear, 5, forceSend: false);
        Assert.Equal([1, 11], Announced.Order());
        Assert.True(Owned.Find(12) is { IsNew: true, IsCompleted: false });
        Synchronize();
        Assert.Equal(5, Owned.Find(12)!.Value);
    }

    [Fact]
    public void Only_the_catalogue_counts_during_the_tutorial()
    {
        GameData.Instance.Player.GameStatus = GameStatus.TUTORIAL;
        var catalogue = Lifetime(MissionGroup.Dictionary);
        Achievement.RecordContinue();
        Achievement.RecordDictionaryCount(1);
        Assert.Equal((0, catalogue + 1), (Lifetime(MissionGroup.Continue), Lifetime(MissionGroup.Dictionary)));
    }

    [Fact]
    public void The_first_rank_record_also_counts_rank_one()
    {
        Achievement.RecordUserRank(1, 2);
        Achievement.RecordUserRank(2, 3);
        Assert.Equal(3, Lifetime(MissionGroup.UserRank));
    }

    [Theory]
    [InlineData(-24, 1)]
    [InlineData(-1, 0)]
    [InlineData(48, 0)]
    public void A_login_counts_once_per_date(int hoursOfLastLogin, int counted)
    {
        var before = Lifetime(MissionGroup.TotalLogin);
        GameData.Instance.LastTotalLoginUpdatedAt = ServerTime.Now.AddHours(hoursOfLastLogin);
        Achievement.RecordLogin();
        Achievement.RecordLogin();
        Assert.Equal(before + counted, Lifetime(MissionGroup.TotalLogin));
    }

    [Fact]
    public void A_long_absence_advances_the_daily_missions_by_one_day()
    {
        Achievement.AddToRecord(MissionGroup.DailyQuestClear, 2, forceSend: false);
        _test.SkipTo(ServerTime.Now.AddDays(3));
        Achievement.RecordMagicUse();
        Achievement.RecordMagicUse();
        Synchronize();
        Assert.Equal(1, GameData.Instance.Player.DailyMissionDay);
        Assert.Equal([(169, 0), (211, 0), (212, 2)], Owned.FindAll(MissionType.Daily).Select(mission => (mission.Id, mission.Value)));
    }

    /// <summary>The last five days repeat the first five, whose missions must pay again.</summary>
    [Fact]
    public void Every_daily_mission_is_announced_and_pays_once_on_each_of_35_days()
    {
        for (var day = 0; day < 35; day++)
        {
            DailyRollover.RunIfDue();
            var today = Owned.FindAll(MissionType.Daily).FindAll(mission => mission.IsCurrent);
            var presents = GameData.Instance.Presents.GetPresents.Select(present => present.presentId).ToArray();
            Assert.Equal((day, 2), (GameData.Instance.Player.DailyMissionDay, today.Count));
            foreach (var mission in today)
            {
                Achievement.AddToRecord(mission.GroupType, mission.TargetValue, forceSend: false);
                Assert.Contains(mission, MissionTickerQueue.SharedInstance.Missions);
                mission.ReceiveReward();
                mission.ReceiveReward();
            }
            MissionTickerQueue.SharedInstance.Missions.Clear();
            Synchronize();
            Assert.All(today, mission => Assert.True(mission is { IsCompleted: true, RewardHasBeenReceived: true }));
            Assert.Equal(2, GameData.Instance.Presents.GetPresents.Count(present => !presents.Contains(present.presentId)));
            _test.SkipTo(ServerTime.Now.AddHours(24.1));
        }
    }

    [Fact]
    public void The_server_keeps_every_counter_of_the_client()
    {
        var groups = Enum.GetValues<MissionGroup>().ToLookup(Extend.GetMissionType);
        foreach (var group in groups[MissionType.Normal])
            Net.Instance.AddRequest(new NormalAchievements.AddRequest(group, 1));
        foreach (var group in groups[MissionType.Daily])
            Net.Instance.AddRequest(new DailyAchievements.AddRequest(group, 0, 1));
        Synchronize();
        var player = _test.Server.Players.Single();
        Assert.Empty(groups[MissionType.Normal].Select(group => (int)group).Except(player.Achievements.Keys));
        Assert.Empty(groups[MissionType.Daily].Select(group => (int)group).Except(player.DailyAchievements[0].Keys));
    }

    /// <summary>The game can be ended before the server hears of a mission or its receipt. After a journey it lists other windows.</summary>
    [Fact]
    public void A_synchronization_undoes_an_unknown_receipt_and_drops_an_unknown_window()
    {
        Owned.Add(31).ReceivedTime = ServerTime.Now;
        var window = TestMissions.AddLimited(MissionGroup.QuestClear);
        Synchronize();
        Assert.False(Owned.Find(31)!.RewardHasBeenReceived);
        Assert.Null(Limited.Find(window.Id));
    }

    [Fact]
    public void A_weekly_mission_restarts_on_Monday_without_a_synchronization()
    {
        var monday = ServerTime.Now.Date.AddDays(7);
        Achievement.AddToRecord(MissionGroup.DailyWeeklyQuestClear, 3, forceSend: false);
        _test.SkipTo(monday.AddMinutes(-1));
        Assert.Equal(3, Limited.FindAll(MissionGroup.DailyWeeklyQuestClear).Single().Value);
        _test.SkipTo(monday.AddMinutes(1));
        Achievement.AddToRecord(MissionGroup.DailyWeeklyQuestClear, 1, forceSend: false);
        Synchronize();
        Assert.Equal(1, Limited.FindAll(MissionGroup.DailyWeeklyQuestClear).Single().Value);
    }

    [Fact]
    public void A_completion_mission_counts_the_completed_open_missions_of_its_group()
    {
        Limited.Clear();
        var all = TestMissions.AddLimited(MissionGroup.LimitedCompletion, target: 3, groupId: 7);
        foreach (var groupId in new[] { 7, 7, 7, 8 })
            TestMissions.AddLimited(MissionGroup.Continue, target: 1, groupId: groupId).Value = 1;
        Limited[1].EndedTime = ServerTime.Now.AddSeconds(-1);
        Assert.Equal((2, false), (all.Value, all.IsCompleted));
    }

    /// <summary>The battle is chapter 1 of stage 111, with ship 1 and one cat of two stars.</summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("Stage=111, unit_rarity=2\nship=1,chapter=1", 1)]
    [InlineData("stage=112", 0)]
    [InlineData("chapter=2", 0)]
    [InlineData("ship=2", 0)]
    [InlineData("unit_rarity=3", 0)]
    public void A_clear_counts_only_under_the_missions_conditions(string conditions, int value)
    {
        Limited.Clear();
        var mission = TestMissions.AddLimited(MissionGroup.LimitedMasochismClear, option: conditions);
        var cat = new Party(Asset.LoadAll<PartyForm>().First(form => form.Forms[0]!.rarity == RarityType.Rare).id);
        var battle = new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(1) },
            sharedProperty = new() { ship = GameData.Instance.Ships.Find(1), parties = new() { [0] = [cat, null] } },
        };
        Achievement.RecordQuestClear(battle, elapsedTime: 1);
        Assert.Equal(value, mission.Value);
    }

    [Fact]
    public void Rebuilding_the_limited_page_replaces_its_headings()
    {
        Limited.Belongings.ToList().ForEach(mission => mission.SetReadMark());
        _test.Tap("MissionBtn");
        _test.Run(2);
        var headings = Headings();
        TestMissions.AddLimited(MissionGroup.Continue, groupId: 99);
        _test.Run(11);
        Assert.Equal(headings + 1, Headings());

        int Headings() => _test.Game.Scene.Root.AllInChildren<LimitedGroupPanel>(includeInactive: true).Count;
    }

    [Theory]
    [InlineData("0:59:30", "60分")]
    [InlineData("5:59:00", " 6時間 ")]
    [InlineData("5:10:00", " 5時間11分 ")]
    public void The_countdown_rounds_up(string timeLeft, string text) =>
        Assert.Equal(text, MissionSelect.FormatTimeLeft(TimeSpan.Parse(timeLeft, null)));

    private static int Lifetime(MissionGroup group) => Achievement.GetValue(MissionType.Normal, group, 0);

    /// <summary>Sends the queued requests and replaces the counters with the server's.</summary>
    private void Synchronize()
    {
        var isDone = false;
        AppNet.Synchronize();
        Net.Instance.Next(() => isDone = true);
        _test.RunUntil(() => isDone && !Net.Instance.IsRequesting);
    }
}
