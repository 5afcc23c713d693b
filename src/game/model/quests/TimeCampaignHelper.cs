namespace Orvane.Commons;

/// <summary>Looks up the campaigns that are currently active.</summary>
public static class TimeCampaignHelper
{
    public static bool isEnabled(TimeCampaignType type) => Find(type) is not null;

    /// <summary>The active campaign of this type, or null. If several are active, the last in the server's list.</summary>
    public static TimeCampaign? Find(TimeCampaignType type) =>
        Array.FindLast(GameData.Instance.timeCampaigns, campaign => campaign.type == type && campaign.Enabled);
}
