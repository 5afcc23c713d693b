/*
 * Checks that dated content opens and closes as the game clock moves, both for records loaded
 * through Asset and for schedules that come from the server. One test walks through 28 years of
 * the combined calendar, while the others fix the date at Wednesday and move on with SkipTo.
 * Campaign tests put their data into GameData.timeCampaigns, either directly or through the
 * response parser, and CampaignData builds the raw fields for both. The game must exist before
 * assets or GameData are read, so each test creates its TestGame first.
 */
using Orvane.Assets;
using Orvane.Calendar;

namespace Orvane.Tests;

/// <summary>The calendar of the real content, as dated records on the client and as schedules from the server.</summary>
public sealed class CalendarTests
{
    private static readonly DateTime Wednesday = new(2026, 4, 1, 9, 0, 0);

    /// <summary>28 years contain every combination of weekday and leap year.</summary>
    [Fact]
    public void Something_is_on_every_day_and_every_kind_returns_within_14_days()
    {
        using var test = TestGame.Empty();
        // Entries are grouped by kind, not by record, so two banners of one class can take turns
        // and still count as one kind. Gacha offers per account are left out, and so are gifts
        // that are always on, which would otherwise satisfy the daily check for their group by
        // themselves.
        var offers = Server.Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        (string Group, object Kind, Recurrence When)[] entries =
        [
            .. Dated<QuestForm>("quest", quest => quest.QuestType),
            .. Dated<BannerForm>("banner", banner => banner.GetType()),
            .. Dated<KillCountEventForm>("kill count", form => form.id),
            .. offers.All<Server.AdventSchedule>().Select(advent => ("advent", (object)advent.Id, advent.When)),
            .. offers.All<Server.TimeCampaign>().Select(campaign => ("campaign", (object)campaign.TypeId, campaign.When)),
            .. offers.All<Server.GachaOffer>().Where(gacha => !gacha.When.IsPerAccount)
                .Select(gacha => ("gacha", (object)Asset.Load<GachaForm>(gacha.Id)!.GetType(), gacha.When)),
            .. offers.All<Server.MedalGift>().Where(gift => gift.When != Recurrence.Always)
                .Select(gift => ("monthly gift", (object)gift.Type, gift.When)),
        ];
        // Starting on the day before gives a kind that is closed on the first day an age of one
        // day instead of no entry.
        var lastSeen = entries.Select(entry => (entry.Group, entry.Kind)).Distinct().ToDictionary(kind => kind, _ => Wednesday.AddDays(-1));
        // The numbers follow the order of the groups above. They stop the loop from passing on
        // lists that came back empty or short.
        Assert.Equal([3, 7, 1, 6, 5, 6, 1], lastSeen.Keys.CountBy(kind => kind.Group).Select(group => group.Value));

        for (var day = Wednesday; day < Wednesday.AddYears(28); day = day.AddDays(1))
        {
            // Each day is sampled once, at 9:00. Having a window is not enough: it must also
            // contain that moment.
            var open = Array.FindAll(entries, entry => entry.When.WindowAt(day).Contains(day));
            // The kill count is not in this list, so it may be off on a day, but the 14-day limit
            // below still applies to it.
            foreach (var group in new[] { "quest", "banner", "advent", "campaign", "gacha", "monthly gift" })
                Assert.True(Array.Exists(open, entry => entry.Group == group), $"No {group} on {day:d}.");
            foreach (var entry in open)
                lastSeen[(entry.Group, entry.Kind)] = day;
            // Testing the kind with the oldest date covers all of them. One seen on the 1st may
            // stay off through the 14th, a difference of 13, and must be on again on the 15th.
            var (kind, seen) = lastSeen.MinBy(pair => pair.Value);
            Assert.True((day - seen).Days < 14, $"{kind} has been off since {seen:d}.");
        }

        // Forms with an empty date text are skipped, so undated content cannot fill a gap in the
        // calendar.
        static IEnumerable<(string, object, Recurrence)> Dated<T>(string group, Func<T, object> kindOf)
            where T : DurationForm =>
            Asset.LoadAll<T>().Where(form => form.when.Length > 0).Select(form => (group, kindOf(form), Recurrence.Parse(form.when)));
    }

    [Fact]
    public void The_guide_says_each_of_its_lines_in_every_year()
    {
        using var test = TestGame.Empty();
        var lines = Asset.Load<DrRezoMessages>("DrRezoMessages.asset")!.messages;
        // These are noons from January 1 to December 30, as 2040 is a leap year. A line passes if
        // at least one of them suits it.
        var days = Enumerable.Range(0, 365).Select(day => new DateTime(2040, 1, 1, 12, 0, 0).AddDays(day)).ToList();
        Assert.All(lines, line => Assert.Contains(days, line.IsValidAt));
    }

    [Fact]
    public void Event_quests_close_and_open_with_the_date()
    {
        using var test = TestGame.Empty(date: Wednesday);
        var (festival, challenge) = (QuestForm.Find(QuestType.WorldEvent)!, Asset.Load<QuestForm>(13)!);
        Assert.Equal((new DateTime(2026, 4, 9), new DateTime(2026, 4, 9)), (festival.EndDate, challenge.StartDate));
        Assert.False(QuestForm.IsChallengeOpened);

        // This is April 9 at 9:00, the shared end and start date: the festival is already over and
        // the challenge open, so the end date itself is excluded.
        test.SkipTo(Wednesday.AddDays(8));
        Assert.True(QuestForm.IsChallengeOpened);
        Assert.Null(QuestForm.Find(QuestType.WorldEvent));
        // The same form now reports its next start, so the dates follow the clock and must not be
        // kept across a change of day.
        Assert.Equal(new DateTime(2026, 4, 16), festival.StartDate);
    }

    [Fact]
    public void Schedules_and_campaigns_change_at_midnight_without_another_synchronization()
    {
        using var test = TestGame.Empty(date: Wednesday, player: "two-worlds");
        var isDone = false;
        Net.Instance.Next(() => isDone = true);
        AppNet.Synchronize();
        test.RunUntil(() => isDone);
        Assert.Equal([7, 11], AdventScheduleHelper.CurrentAll().Select(schedule => schedule.QuestId));
        Assert.Equal(new DateTime(2026, 4, 1, 23, 59, 59), AdventScheduleHelper.Find(7)!.EndedTime);
        Assert.Equal([TimeCampaignType.TreasureReward], Enum.GetValues<TimeCampaignType>().Where(TimeCampaignHelper.isEnabled));

        // Nothing is requested after this jump, so the new schedules and campaign must come from
        // what the client already holds.
        test.SkipTo(Wednesday.AddDays(2));
        Assert.Equal([8, 12], AdventScheduleHelper.CurrentAll().Select(schedule => schedule.QuestId));
        Assert.Equal([TimeCampaignType.SlateReward], Enum.GetValues<TimeCampaignType>().Where(TimeCampaignHelper.isEnabled));
    }

    /// <summary>The bounds are in hours from now; null is an open bound.</summary>
    [Theory]
    [InlineData(null, 1, true, false)]
    [InlineData(-1, null, true, true)]
    [InlineData(-1, 0, true, false)]
    [InlineData(1, 25, false, true)]
    [InlineData(1, null, false, true)]
    public void A_campaign_follows_its_bounds_as_time_passes(int? start, int? end, bool isOnNow, bool isOnInTwoHours)
    {
        using var test = TestGame.Empty(date: Wednesday);
        GameData.Instance.timeCampaigns = [new TimeCampaign(CampaignData(1, start, end))];
        // The row with an end of 0 expects the campaign to be on at the very moment it ends, so
        // the end bound is inclusive here, unlike the end date of a quest.
        Assert.Equal(isOnNow, TimeCampaignHelper.isEnabled(TimeCampaignType.ApHalf));
        test.SkipTo(Wednesday.AddHours(2));
        Assert.Equal(isOnInTwoHours, TimeCampaignHelper.isEnabled(TimeCampaignType.ApHalf));
    }

    [Fact]
    public void A_malformed_campaign_is_skipped_and_the_last_of_a_type_wins()
    {
        using var test = TestGame.Empty();
        var response = new TimeCampaigns.FindResponse();
        response.Parse(new()
        {
            ["time_campaigns"] = new List<object?> { CampaignData(1), null, CampaignData(2), new Dictionary<string, object?>() },
        });
        GameData.Instance.timeCampaigns = response.timeCampaigns;
        // Of four entries, the null and the empty dictionary are dropped without failing the rest.
        // Both remaining ones are open without limit, and the later id, 2, is found.
        Assert.Equal((2, 2), (response.timeCampaigns.Length, TimeCampaignHelper.Find(TimeCampaignType.ApHalf)!.id));
    }

    private static Dictionary<string, object?> CampaignData(int id, int? start = null, int? end = null)
    {
        return new() { ["id"] = id, ["type_id"] = (int)TimeCampaignType.ApHalf, ["began_at"] = Bound(start), ["ended_at"] = Bound(end) };

        // An open bound is written as 0, while 0 hours becomes the timestamp of Wednesday itself.
        static long Bound(int? hours) => hours is null ? 0 : UnixTime.FromDateTime(Wednesday.AddHours(hours.Value));
    }
}
