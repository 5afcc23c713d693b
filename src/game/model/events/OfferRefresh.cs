using System.Runtime.CompilerServices;

namespace Orvane;

/// <summary>What the server offers for a limited time. A game that runs for days has to ask again.</summary>
public static class OfferRefresh
{
    private static readonly Local<StrongBox<DateTime>> RepliedAt = new(() => new());

    /// <summary>Calls <see cref="AddRequests"/> once an hour at most. The server's day can begin at any hour of the player's.</summary>
    public static void AddRequestsIfDue()
    {
        var (last, now) = (RepliedAt.Value.Value, ServerTime.Now);
        if ((last.Date, last.Hour) != (now.Date, now.Hour))
            AddRequests();
    }

    /// <summary>Queues the requests that replace the gachas, campaigns, advent quests, limited missions and medal exchange gifts.</summary>
    public static void AddRequests() => Net.Instance
        .AddRequest(new Gachas.FindRequest(), reply => GameData.Instance.Gachas.Set(reply.Gachas))
        .AddRequest(new TimeCampaigns.FindRequest(), reply => GameData.Instance.timeCampaigns = reply.timeCampaigns)
        .AddRequest(new Advents.FindRequest(), reply => GameData.Instance.adventSchedules = reply.AdventSchedules)
        .AddRequest(new LimitedMissions.FindRequest(), reply => MissionData.Instance.LimitedMissions.Set(reply.Params))
        .AddRequest(new MedalExchangeGifts.FindRequest(), reply =>
        {
            GameData.Instance.MedalGifts.Set(reply);
            RepliedAt.Value.Value = ServerTime.Now;
        });
}
