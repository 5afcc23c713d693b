namespace Orvane.Commons;

/// <summary>Looks up the campaigns that are currently active.</summary>
public static class TimeCampaignHelper
{
    private static readonly Local<OpenWindowCache<TimeCampaignType, TimeCampaign>> Cache = new(() => new(campaign => campaign.type));

    public static bool isEnabled(TimeCampaignType type) => Find(type) is not null;

    /// <summary>The active campaign of this type, or null. If several are active, the last in the server's list.</summary>
    public static TimeCampaign? Find(TimeCampaignType type) => Cache.Value.Get(GameData.Instance.timeCampaigns).GetValueOrDefault(type);

    public static void Clear() => Cache.Clear();
}
