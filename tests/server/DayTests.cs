using System.Text.Json;

namespace Orvane.Tests;

/// <summary>Features that depend on the date.</summary>
public sealed class DayTests
{
    [Fact]
    public void Login_bonuses_are_granted_once_a_day()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        var first = fixture.Get("/login_bonuses/receive");
        Assert.Equal(0, first.GetProperty("sheet_index").GetInt32());
        Assert.False(fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _));
        Assert.Single(fixture.Player.Presents);

        Assert.True(fixture.Get("/limited_login_bonuses/start_dash_receive").TryGetProperty("present", out _));
        Assert.Equal(2, fixture.Player.Presents.Count);

        fixture.Clock.Now = fixture.Clock.Now.Date.AddDays(1);
        Assert.Equal(1, fixture.Get("/login_bonuses/receive").GetProperty("sheet_index").GetInt32());
    }

    /// <summary>The sheet runs from the 1st to the 10th.</summary>
    [Fact]
    public void The_last_day_of_a_limited_sheet_promises_no_further_reward()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        fixture.Clock.Now = new(2026, 4, 9, 9, 0, 0, TimeSpan.Zero);
        Assert.Equal(JsonValueKind.Object, NextItem().ValueKind);
        fixture.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(JsonValueKind.Null, NextItem().ValueKind);

        JsonElement NextItem() => fixture.Get("/limited_login_bonuses/receive").GetProperty("next_item");
    }

    [Fact]
    public void Daily_rewards_return_after_the_night_on_which_clocks_change_to_summer_time()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        var berlin = OperatingSystem.IsWindows() ? "W. Europe Standard Time" : "Europe/Berlin";
        fixture.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(berlin);
        fixture.Clock.Now = new(2027, 3, 27, 22, 30, 0, TimeSpan.Zero);
        Assert.True(fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _));
        fixture.Clock.Now = new(2027, 3, 28, 10, 0, 0, TimeSpan.Zero);
        Assert.True(fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _));
    }

    /// <summary>Midnight in Tokyo is the day before in UTC, and in Los Angeles it is 16 hours later.</summary>
    [Fact]
    public void A_player_who_travels_to_another_time_zone_and_back_keeps_the_progress_of_the_month()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        var stamps = new List<int>();
        foreach (var hours in new[] { 9, 9, -7, -7, 9, 0, 9 })
        {
            fixture.Clock.Now += TimeSpan.FromDays(1);
            fixture.Clock.Zone = Zone(hours);
            stamps.Add(fixture.Get("/limited_login_bonuses/receive").GetProperty("sheet_index").GetInt32());
            var kills = new Dictionary<string, int> { ["1"] = 10 };
            fixture.Get("/kill_count_events/update", new { kill_count_event_id = 1, enemy_count = kills });
            var mission = Mission().GetProperty("limited_mission_id").GetInt32();
            fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = mission, value = 1 });
        }
        Assert.Equal([0, 1, 2, 3, 4, 5, 6], stamps);
        Assert.Equal(70, fixture.Get("/kill_count_events/find").GetProperty("kill_count").GetInt32());
        Assert.Equal(7, Mission().GetProperty("achieved_count").GetInt32());

        JsonElement Mission() => fixture.Get("/limited_missions/find").GetProperty("limited_missions").EnumerateArray()
            .First(mission => mission.GetProperty("title").GetString() == "おやすみ、三十回");
    }

    /// <summary>The client keeps missions until their end, and a refusal would undo the battle result in the same batch.</summary>
    [Theory]
    [InlineData(9, -7)]
    [InlineData(-7, 9)]
    public void Missions_announced_in_another_time_zone_still_count(int from, int to)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        fixture.Clock.Zone = Zone(from);
        var missions = fixture.Get("/limited_missions/find").GetProperty("limited_missions").EnumerateArray()
            .Where(mission => Time(mission, "began_at") <= fixture.Clock.Now).ToList();
        fixture.Clock.Now += TimeSpan.FromDays(1);
        fixture.Clock.Zone = Zone(to);
        foreach (var id in missions.Select(mission => mission.GetProperty("limited_mission_id").GetInt32()))
            fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = id, value = 1 });
        Assert.True(missions.Count > 10);
    }

    [Fact]
    public void A_new_mission_day_replaces_missions_and_clears_daily_counts()
    {
        using var fixture = new ServerFixture();
        fixture.Get("/daily_achievements/add", new { mission_group = 1008, day = 0, value = 2 });
        fixture.Get("/normal_achievements/add", new { mission_group = 23, value = 2 });
        fixture.Get("/normal_achievements/add", new { mission_group = 23, value = 1 });
        fixture.Clock.Now += TimeSpan.FromDays(1);
        fixture.Get("/users/increment_daily_mission", new
        {
            daily_mission_changed_at = fixture.Clock.Now.ToUnixTimeSeconds(),
            daily_mission_day = 1,
            daily_mission_adds = new[] { 211, 212 },
            daily_mission_deletes = new[] { 169 },
            daily_mission_resets = Array.Empty<int>(),
        });
        Assert.Equal([1, 2, 3, 91, 95, 118, 134, 176, 211, 212], fixture.Player.Missions.Select(mission => mission.MissionId));
        Assert.Equal((3, 0), (fixture.Player.Achievements[23], fixture.Player.DailyAchievements.Count));
    }

    [Fact]
    public void Only_the_daily_missions_of_the_current_day_pay_and_a_day_cannot_be_skipped()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        bool IsPaidOn(int day, double hoursLater, int mission)
        {
            fixture.Clock.Now += TimeSpan.FromHours(hoursLater);
            fixture.Get("/users/increment_daily_mission", new
            {
                daily_mission_changed_at = fixture.Clock.Now.ToUnixTimeSeconds(),
                daily_mission_day = day,
                daily_mission_adds = Array.Empty<int>(),
                daily_mission_deletes = Array.Empty<int>(),
                daily_mission_resets = Array.Empty<int>(),
            });
            return fixture.Send(("/missions/receive", new { mission_id = mission })).Status == 200;
        }
        Assert.Equal(
            [false, true, false, false, true],
            [IsPaidOn(1, 0, 211), IsPaidOn(1, 24, 211), IsPaidOn(2, 1, 221), IsPaidOn(2, 23, 212), IsPaidOn(2, 0, 221)]);
    }

    [Theory]
    [InlineData("time_campaigns", "id", 7, "2026-12-29", "2027-01-03")]
    [InlineData("time_campaigns", "id", 1, "2026-04-01", "2026-04-02")]
    [InlineData("advents", "quest_id", 14, "2026-04-05", "2026-04-06")]
    public void Schedules_have_the_running_or_the_next_window(string list, string key, int id, string firstDay, string lastDay)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        var entries = fixture.Get($"/{list}/find").GetProperty(list).EnumerateArray()
            .Where(entry => entry.GetProperty(key).GetInt32() == id).ToArray();
        Assert.Equal(
            ($"{firstDay}T00:00:00", $"{lastDay}T23:59:59"),
            ($"{Time(entries[0], "began_at"):s}", $"{Time(entries[0], "ended_at"):s}"));
        // A running window comes with the next one, for games that are left running.
        Assert.Equal(Time(entries[0], "began_at") <= fixture.Clock.Now ? 2 : 1, entries.Length);
    }

    /// <summary>The welcome gacha runs for three days and the group of missions for thirty.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    public void A_player_who_takes_a_break_in_the_tutorial_gets_the_offers_for_new_players_afterwards(int days)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content, hasTutorial: true);
        var before = Assert.Single(Missions());
        fixture.Clock.Now += TimeSpan.FromDays(days);
        Assert.True(before.End < fixture.Clock.Now);
        fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = before.Id, value = 1 });
        var today = Assert.Single(Missions());

        fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        var after = Assert.Single(Missions());
        Assert.Equal(today.Id, after.Id);
        Assert.Equal(30, Math.Ceiling((after.End - fixture.Clock.Now).TotalDays));
        fixture.Clock.Now += TimeSpan.FromDays(2);
        Assert.Equal(after, Assert.Single(Missions()));
        Assert.True(HasWelcomeGacha());
        fixture.Clock.Now += TimeSpan.FromDays(1);
        Assert.False(HasWelcomeGacha());

        IEnumerable<(int Id, DateTimeOffset End)> Missions() => fixture.Get("/limited_missions/find").GetProperty("limited_missions")
            .EnumerateArray().Select(mission => (mission.GetProperty("limited_mission_id").GetInt32(), Time(mission, "ended_at")))
            .Where(mission => mission.Item1 % 100 == 51);

        bool HasWelcomeGacha() => fixture.Get("/gachas/find").GetProperty("gachas").EnumerateArray()
            .Any(gacha => gacha.GetProperty("gacha_id").GetInt32() == 52);
    }

    [Fact]
    public void A_seasonal_gift_returns_every_year_and_an_ordinary_one_does_not()
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content);
        bool[] IsGiven(int year, string code)
        {
            fixture.Clock.Now = new(year, 9, 15, 9, 0, 0, TimeSpan.Zero);
            // A week later, it is still the last day in another time zone.
            return [.. new[] { 0, 7 }.Select(days =>
            {
                (fixture.Clock.Now, fixture.Clock.Zone) = (fixture.Clock.Now.AddDays(days), Zone(-days));
                return fixture.Send(("/url_scheme_gifts/receive", new { code })).Status == 200;
            })];
        }
        Assert.Equal([true, false, true, false], [.. IsGiven(2026, "MATAASHITA"), .. IsGiven(2027, "MATAASHITA")]);
        Assert.Equal([true, false, false, false], [.. IsGiven(2028, "OYASUMI"), .. IsGiven(2029, "OYASUMI")]);
    }

    [Fact]
    public void A_followed_neighbour_follows_back_and_pays_once_a_day()
    {
        using var fixture = new ServerFixture();
        var neighbour = fixture.Get("/helpers/find").GetProperty("users")[0];
        Assert.True(neighbour.GetProperty("followable").GetBoolean());
        fixture.Get("/follows/follow", new { following_id = neighbour.GetProperty("id").GetString() });
        var friend = fixture.Get("/users/search", new { code = neighbour.GetProperty("code").GetString() }).GetProperty("user");
        Assert.True(friend.GetProperty("mutual_follow").GetBoolean());
        Assert.Equal((1, 20), HelpTotals(fixture.Get("/helpers/receive")));
        Assert.Equal((0, 0), HelpTotals(fixture.Get("/helpers/receive")));
        Assert.Equal("ng", fixture.Get("/users/search", new { code = "nobody" }).GetProperty("status").GetString());
    }

    private static TimeZoneInfo Zone(int hours) => TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(hours), null, null);

    private static (int, int) HelpTotals(JsonElement reply) =>
        (reply.GetProperty("helped_count").GetInt32(), reply.GetProperty("helped_coin").GetInt32());

    private static DateTimeOffset Time(JsonElement element, string key) =>
        DateTimeOffset.FromUnixTimeSeconds(element.GetProperty(key).GetInt64());
}
