namespace Orvane.Commons;

/// <summary>Displays missions in widgets.</summary>
public static class MissionHelper
{
    /// <summary>Shows the reward's icon, or hides the picture if the reward has no icon.</summary>
    public static void SetIcon(Picture image, IMission mission)
    {
        image.Sprite = ContentManager.GetContent(mission.RewardResource, mission.RewardId, mission.RewardCount).icon;
        image.IsEnabled = image.Sprite is not null;
    }

    public static void SetRewardText(Text text, ResourceType type, int id, int count) => text.Content = GetRewardText(type, id, count);

    /// <summary>For example "コイン×300". Empty for rewards shown by their icon alone, such as a cat.</summary>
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
