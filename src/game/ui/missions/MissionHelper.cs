namespace Orvane.Commons;

/// <summary>Writes missions into widgets.</summary>
public static class MissionHelper
{
    /// <summary>The picture of the reward; none for a reward without one.</summary>
    public static void SetIcon(Picture image, IMission mission)
    {
        image.Sprite = ContentManager.GetContent(mission.RewardResource, mission.RewardId, mission.RewardCount).icon;
        image.IsEnabled = image.Sprite is not null;
    }

    public static void SetRewardText(Text text, ResourceType type, int id, int count) => text.Content = GetRewardText(type, id, count);

    /// <summary>"コイン×300"; empty for what speaks for itself, such as a cat.</summary>
    public static string GetRewardText(ResourceType type, int id, int count)
    {
        var content = ContentManager.GetContent(type, id, count);
        var name = type switch
        {
            ResourceType.NormalCoin or ResourceType.PricedCoin or ResourceType.Medal or ResourceType.DuvereCoin => content.ResourceName,
            ResourceType.Party or ResourceType.Ship or ResourceType.TreasurePower or ResourceType.ApHealItem => "",
            _ => content.displayName,
        };
        return name.Length > 0 ? $"{name}×{count}" : "";
    }
}
