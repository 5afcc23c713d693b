namespace Orvane.Server;

/// <summary>Time-limited content: campaigns and advent quests.</summary>
internal sealed class EventEndpoints : Endpoints
{
    [Path("/time_campaigns/find")]
    public object FindCampaigns() => new
    {
        timeCampaigns = Records.All<TimeCampaign>().SelectMany(campaign =>
            PeriodsOf(campaign.When).Select(period => new { campaign.Id, campaign.TypeId, period.BeganAt, period.EndedAt })),
    };

    [Path("/advents/find")]
    public object FindAdvents() => new
    {
        advents = Records.All<AdventSchedule>().SelectMany(advent =>
            PeriodsOf(advent.When).Select(period => new { questId = advent.Id, period.BeganAt, period.EndedAt })),
    };
}
