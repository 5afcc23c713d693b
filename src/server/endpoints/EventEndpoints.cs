namespace Orvane.Server;

/// <summary>Time-limited content: campaigns and advent quests.</summary>
internal sealed class EventEndpoints : Endpoints
{
    [Path("/time_campaigns/find")]
    public object FindCampaigns() => new { timeCampaigns = Records.All<TimeCampaign>().Select(Describe) };

    [Path("/advents/find")]
    public object FindAdvents() => new { advents = Records.All<AdventSchedule>().Select(Describe) };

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
}
