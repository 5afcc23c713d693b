namespace Orvane.Server;

/// <summary>Time-limited content: campaigns, advent quests and monthly missions.</summary>
internal sealed class EventEndpoints : Endpoints
{
    [Path("/time_campaigns/find")]
    public object FindCampaigns() => new { timeCampaigns = Records.All<TimeCampaign>().Select(Describe) };

    [Path("/advents/find")]
    public object FindAdvents() => new { advents = Records.All<AdventSchedule>().Select(Describe) };

    [Path("/limited_missions/find")]
    public object FindLimitedMissions()
    {
        var first = new DateTime(Now.Year, Now.Month, 1);
        return new { limitedMissions = Records.All<MonthlyMission>().Select(mission => Describe(mission, first)) };
    }

    [Path("/limited_missions/add_achieved_count")]
    public void AchieveLimited(int limitedMissionId, int value)
    {
        var progress = ProgressOf(limitedMissionId);
        progress.AchievedCount = Player.Raised(progress.AchievedCount, value, int.MaxValue);
    }

    [Path("/limited_missions/receive")]
    public void ReceiveLimited(int limitedMissionId, long receivedAt)
    {
        var progress = ProgressOf(limitedMissionId);
        Refusal.Unless(receivedAt > 0 && progress.ReceivedAt == 0);
        progress.ReceivedAt = receivedAt;
    }

    // Upcoming campaigns and advents are included too, because the client may still be running when they start.
    private object Describe(TimeCampaign campaign)
    {
        var period = PeriodOf(campaign.When);
        return new { campaign.Id, campaign.TypeId, period.BeganAt, period.EndedAt };
    }

    private object Describe(AdventSchedule advent)
    {
        var period = PeriodOf(advent.When);
        return new { questId = advent.Id, period.BeganAt, period.EndedAt };
    }

    private object Describe(MonthlyMission mission, DateTime month)
    {
        // The id changes every month, so that progress restarts from 0.
        var id = (month.Year * 12 + month.Month) * 100 + mission.Id;
        var progress = Player.LimitedMissions.GetValueOrDefault(id) ?? new LimitedProgress();
        return new
        {
            limitedMissionId = id,
            groupId = month.Month,
            groupTitle = $"{month.Month}月の寝かしつけ",
            orderNum = mission.Id,
            title = mission.Title,
            description = mission.Description,
            star = mission.Star,
            targetValue = mission.TargetValue,
            optionValue = "",
            achievedCount = progress.AchievedCount,
            missionCategory = mission.MissionCategory,
            groupType = mission.GroupType,
            rewardType = mission.RewardType,
            rewardId = mission.RewardId,
            rewardCount = mission.RewardCount,
            beganAt = ToTime(month),
            endedAt = ToTime(month.AddMonths(1)) - 1,
            updatedAt = ToTime(month),
            receivedAt = progress.ReceivedAt,
        };
    }

    private LimitedProgress ProgressOf(int mission)
    {
        if (!Player.LimitedMissions.TryGetValue(mission, out var progress))
            Player.LimitedMissions[mission] = progress = new LimitedProgress();
        return progress;
    }

    private long ToTime(DateTime date) => new DateTimeOffset(date, Now.Offset).ToUnixTimeSeconds();
}
