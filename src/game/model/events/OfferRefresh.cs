namespace Orvane;

/// <summary>What the server offers for a limited time. A game that runs for days has to ask again.</summary>
public static class OfferRefresh
{
    /// <summary>Queues the requests that replace the gachas, campaigns and advent quests.</summary>
    public static void AddRequests() => Net.Instance
        .AddRequest(new Gachas.FindRequest(), reply => GameData.Instance.Gachas.Set(reply.Gachas))
        .AddRequest(new TimeCampaigns.FindRequest(), reply => GameData.Instance.timeCampaigns = reply.timeCampaigns)
        .AddRequest(new Advents.FindRequest(), reply => GameData.Instance.adventSchedules = reply.AdventSchedules);
}
