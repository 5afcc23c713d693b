using Orvane.Homes;

namespace Orvane.Tests;

/// <summary>Five weeks of logins, each with the day's popups and daily missions.</summary>
public sealed class DailyPlayTests
{
    private static readonly DateTime FirstDay = new(2026, 4, 21, 9, 0, 0);

    private static object? Front => PrefabControllerActivator.SharedInstance.ControllerStack.Peek();

    [Fact]
    public void Each_of_35_days_shows_its_popups_once_and_ends_with_client_and_server_in_agreement()
    {
        using var test = StartAt.Home("middle");
        for (var day = 0; day < 35; day++)
        {
            // Ten minutes later each day, because a mission day lasts at least 24 hours.
            var date = FirstDay.AddDays(day).AddMinutes(10 * day);
            var wasHelped = day == 1;
            if (wasHelped)
                ChangeOnServer(test, player => (player.HelpedCount, player.HelpedCoin) = (2, 20));
            test.SkipTo(date);
            Arrive(test);

            string[] expected =
            [
                "LoginBonusPopup",
                .. If(date is { Month: 4, Day: <= 25 } or { Month: 5, Day: <= 7 or (>= 16 and <= 22) }, "LimitedLoginBonusPopup"),
                .. If(day < 7, "StartDashLoginBonusPopup", "ResultRewardPopup", "StartDashLoginBonusPopup"),
                .. If(date.Day is 2 or 12 or 22, "SpecialLoginBonusPopup"),
                .. If(wasHelped, "MessageDialog"),
                "InformationPopup",
            ];
            Assert.Equal(expected, ClosePopups(test));
            Assert.Contains(Today(test, date), present => present.Description == $"ログインボーナス {day % 7 + 1}日目");

            var missions = CompleteDailyMissions(test);
            Assert.Equal(day + 1, OnServer(test).User.DailyMissionDay);
            // The special bonus of these days holds two presents.
            var bonuses = expected.Distinct().Count(name => name.EndsWith("BonusPopup", StringComparison.Ordinal));
            Assert.Equal(bonuses + (expected.Contains("SpecialLoginBonusPopup") ? 1 : 0) + missions, Today(test, date).Length);
            AssertAgreement(test, logins: day + 1);

            if (day % 7 == 1)
            {
                Arrive(test);
                Assert.Empty(ClosePopups(test));
            }
        }

        static string[] If(bool condition, params string[] names) => condition ? names : [];
    }

    /// <summary>On the third day, the first start has the wrong date. The player sees it, sets it right and starts again.</summary>
    [Theory]
    [InlineData(40)]
    [InlineData(366)]
    [InlineData(-3652)]
    public void A_week_after_a_start_with_a_wrong_date_the_player_has_what_the_others_have(int days)
    {
        var (expected, actual) = (Play(0), Play(days));
        Assert.Empty(expected.Except(actual));

        // The stamps and presents are numbered, because the other date may have brought more of them.
        static string[] Play(int wrongBy)
        {
            using var test = StartAt.Home("middle");
            for (var day = 0; day < 10; day++)
            {
                var date = FirstDay.AddDays(day).AddMinutes(10 * day);
                if (day == 2 && wrongBy != 0)
                {
                    test.SkipTo(date.AddDays(wrongBy));
                    Arrive(test);
                    ClosePopups(test);
                }
                test.SkipTo(date);
                Arrive(test);
                ClosePopups(test);
                CompleteDailyMissions(test);
            }
            var player = OnServer(test);
            Assert.Equal(player.Presents.Count, GameData.Instance.Presents.Count);
            return
            [
                $"mission day {player.User.DailyMissionDay}, {player.Achievements[(int)MissionGroup.TotalLogin]} logins",
                .. player.LoginSheets.Select(sheet => $"{sheet.Value.Count} stamps on sheet {sheet.Key}"),
                .. player.Presents.GroupBy(present => $"{present.Description}: {present.FormTypeId} {present.FormId} × {present.Amount}")
                    .SelectMany(same => same.Select((_, copy) => $"{same.Key} ({copy + 1})")),
            ];
        }
    }

    [Fact]
    public void The_April_story_pays_its_reward_once()
    {
        using var test = StartAt.Home(date: new DateTime(2026, 4, 1, 9, 0, 0));
        for (var viewing = 0; viewing < 2; viewing++)
        {
            AprilStory.ReceiveStoryReward();
            test.Run(1);
        }
        Assert.True(test.Shows("報酬 :"));
        Assert.Single(OnServer(test).Presents, present => present.Description == "四月一日の、ほんとうのおみやげ");
    }

    /// <summary>The dialog of the reward opens before the day's first popup, and so below it.</summary>
    [Fact]
    public void All_popups_of_the_next_day_appear_after_a_night_in_the_April_story()
    {
        using var test = StartAt.Home(date: new DateTime(2026, 4, 1, 23, 0, 0));
        test.Tap("Guide");
        test.RunUntil(() => test.Hand.Exists("YesBtn"));
        test.Tap("YesBtn");
        test.RunUntil(() => test.Hand.Exists("SkipBtn"));
        test.SkipTo(new DateTime(2026, 4, 2, 0, 10, 0));
        test.Tap("SkipBtn");
        test.RunUntil(() => Front is MessageDialogController or LoginBonusPopupController);
        test.Run(2);
        Assert.Equal(
            [
                "LoginBonusPopup", "MessageDialog", "LimitedLoginBonusPopup", "StartDashLoginBonusPopup", "ResultRewardPopup",
                "StartDashLoginBonusPopup", "SpecialLoginBonusPopup", "SpecialLoginBonusPopup", "InformationPopup",
            ],
            ClosePopups(test));
    }

    [Fact]
    public void A_banner_that_starts_in_a_minute_appears_while_home_is_open()
    {
        using var test = StartAt.Home(date: new DateTime(2026, 4, 22, 23, 59, 0));
        Assert.False(HasWorkshopBanner());
        test.Game.Time.Skip(60);
        test.RunUntil(HasWorkshopBanner, frames: 1000);

        bool HasWorkshopBanner() => test.Game.Scene.Root.AllInChildren<HomeBannerPanel>().Exists(panel => panel.Form.id == 15);
    }

    [Theory]
    [InlineData(1.04, "login1")]
    [InlineData(1.06, "login2")]
    [InlineData(null, "login1")]
    public void The_greeting_notices_a_skipped_day(double? daysAgo, string voice)
    {
        using var test = TestGame.Empty();
        var last = daysAgo is { } days ? FirstDay.AddDays(-days) : UnixTime.FromUnixTime(0);
        Assert.Equal(voice, LoginBonuses.LoginBonusPopup.GetGreeting(last, FirstDay));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 9)]
    [InlineData(3, -1)]
    public void A_short_sheet_hides_its_surplus_cells_and_can_be_closed(int days, int sheetIndex)
    {
        using var test = StartAt.Home();
        var bonus = new LoginBonus(
            new() { ["sheet_id"] = 1, ["sheet_index"] = 0, ["reward_type_id"] = 3, ["reward_id"] = null, ["reward_count"] = 5 });
        Commons.PopupController.Create<LimitedLoginBonusPopupController>(
            new LimitedLoginBonusParamator { loginBonuses = [.. Enumerable.Repeat(bonus, days)], sheetIndex = sheetIndex });
        test.Run(1);
        Assert.Equal(days, test.Game.Scene.Root.AllInChildren<LoginBonuses.DailyBonus>().Count);
        Assert.Equal(["LimitedLoginBonusPopup"], ClosePopups(test));
    }

    private static Server.Player OnServer(TestGame test) =>
        test.Server.Players.Single(player => player.User.Id == GameData.Instance.Player.Id);

    private static Server.Present[] Today(TestGame test, DateTime date) =>
        [.. OnServer(test).Presents.Where(present => UnixTime.FromUnixTime(present.CreatedAt).Date == date.Date)];

    private static void ChangeOnServer(TestGame test, Action<Server.Player> change)
    {
        var player = OnServer(test);
        change(player);
        test.Server.Change(player);
    }

    private static void Arrive(TestGame test)
    {
        test.Restart();
        test.WaitForTitle();
        test.Tap("TapToStart");
        test.RunUntil(() => test.Hand.Exists("HomeTab") && test.Game.Events.IsOn);
        test.Run(1);
    }

    /// <summary>Taps through the popups as a player does, and returns their names in the order in which they came to the front.</summary>
    private static List<string> ClosePopups(TestGame test)
    {
        var seen = new List<string>();
        for (object? last = null; Front is Commons.PopupController popup; test.Run(0.5))
        {
            if (last != popup)
                seen.Add(popup.GetType().Name[..^"Controller".Length]);
            last = popup;
            test.RunUntil(() => popup.Object.AllInChildren<Button>().Count > 0 || test.Hand.Exists("TapHint"));
            if (test.Hand.Exists("TapHint"))
                test.Drag(new(320, 1000), new(320, 1000), seconds: 0.05);
            else
                test.Tap(popup is MessageDialogController ? "OkCloseBtn" : "CloseBtn");
            Assert.True(seen.Count < 20);
        }
        return seen;
    }

    /// <returns>The number of rewards received.</returns>
    private static int CompleteDailyMissions(TestGame test)
    {
        DailyRollover.RunIfDue();
        var missions = MissionData.Instance.Missions.FindAll(MissionType.Daily).FindAll(mission => mission.IsCurrent);
        Assert.NotEmpty(missions);
        foreach (var mission in missions)
        {
            Assert.False(mission.RewardHasBeenReceived);
            GameData.Instance.Achievement.AddToRecord(mission.GroupType, mission.TargetValue, forceSend: true);
            test.Run(0.2);
            mission.ReceiveReward();
            test.Run(0.2);
        }
        return missions.Count;
    }

    private static void AssertAgreement(TestGame test, int logins)
    {
        var (client, server) = (GameData.Instance, OnServer(test));
        Assert.Equal(
            server.Presents.Select(present => present.PresentId).Order(),
            client.Presents.GetPresents.Select(present => present.presentId).Order());
        Assert.Equal((server.User.DuvereCoin, server.User.DailyMissionDay), (client.Player.DuvereCoin, client.Player.DailyMissionDay));
        Assert.Equal(logins, server.Achievements[(int)MissionGroup.TotalLogin]);
        foreach (var group in Enum.GetValues<MissionGroup>())
        {
            var today = server.DailyAchievements[DailyRollover.Today];
            Assert.Equal(server.Achievements.GetValueOrDefault((int)group), client.Achievement.GetValue(MissionType.Normal, group, 0));
            Assert.Equal(today.GetValueOrDefault((int)group), client.Achievement.GetValue(MissionType.Daily, group, DailyRollover.Today));
        }
    }
}
