namespace Orvane.Server;

/// <summary>What is on offer for a while.</summary>
internal sealed class EventEndpoints : Endpoints
{
    [Path("/missions/find")]
    public object FindMissions() => new { missions = Array.Empty<object>() };

    [Path("/limited_missions/find")]
    public object FindLimitedMissions() => new { limitedMissions = Array.Empty<object>() };

    [Path("/normal_achievements/find")]
    public object FindNormalAchievements() => new { achievements = Array.Empty<object>() };

    [Path("/daily_achievements/find")]
    public object FindDailyAchievements() => new { achievements = Array.Empty<object>() };

    [Path("/presents/find")]
    public object FindPresents() => new { presents = Array.Empty<object>() };

    [Path("/gachas/find")]
    public object FindGachas() => new { gachas = Array.Empty<object>() };

    [Path("/medal_exchange_gifts/find")]
    public object FindMedalExchangeGifts() => new { gifts = Array.Empty<object>() };

    [Path("/time_campaigns/find")]
    public object FindTimeCampaigns() => new { timeCampaigns = Array.Empty<object>() };

    [Path("/advents/find")]
    public object FindAdvents() => new { advents = Array.Empty<object>() };
}
