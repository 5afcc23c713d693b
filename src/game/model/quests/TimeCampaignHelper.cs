namespace Orvane.Commons;

/// <summary>Which campaigns run now.</summary>
public static class TimeCampaignHelper
{
    public static bool isEnabled(TimeCampaignType type) => Find(type) is not null;

    /// <summary>Of several running ones the last that the server names.</summary>
    public static TimeCampaign? Find(TimeCampaignType type) =>
        Array.FindLast(GameData.Instance.timeCampaigns, campaign => campaign.type == type && campaign.Enabled);
}
