using Orvane.Assets;

namespace Orvane.Commons;

/// <summary>Writes missions into widgets.</summary>
public static class MissionHelper
{
    /// <summary>The picture of the reward; none for a reward without one.</summary>
    public static void SetIcon(Picture image, IMission mission)
    {
        image.Sprite = FindReward(mission.RewardResource, mission.RewardId).Icon?.Asset;
        image.IsEnabled = image.Sprite is not null;
    }

    public static void SetRewardText(Text text, ResourceType type, int id, int count) => text.Content = GetRewardText(type, id, count);

    /// <summary>"コイン×300"; empty for what speaks for itself, such as a cat.</summary>
    public static string GetRewardText(ResourceType type, int id, int count) =>
        FindReward(type, id).Name is { } name ? $"{name}×{count}" : "";

    /// <summary>Adds what the announcement of a reward needs to the next request.</summary>
    public static void AddRewardToRequest(IMission mission)
    {
        if (mission.RewardResource == ResourceType.EvolutiveItem)
            Form.AddToRequest<EvolutiveItemForm>(mission.RewardId, Asset.DependencyMode.None);
        else if (mission.RewardResource == ResourceType.CustomizeItem)
            Form.AddToRequest<CustomizeItemForm>(mission.RewardId, Asset.DependencyMode.None);
    }

    private static (string? Name, SpriteContainer? Icon) FindReward(ResourceType type, int id)
    {
        var coinName = GameText.Instance.resourceNames[(int)type];
        switch (type)
        {
            case ResourceType.NormalCoin:
                return (coinName, Extend.Load(NormalCoin.Type.Default)?.icon);
            case ResourceType.PricedCoin:
                return (coinName, Extend.Load(PricedCoin.Type.Default)?.icon);
            case ResourceType.Medal:
                return (coinName, Extend.Load(Medal.Type.Default)?.icon);
            case ResourceType.DuvereCoin:
                return (coinName, Extend.Load(DuvereCoin.Type.Default)?.icon);
            case ResourceType.EvolutiveItem:
                var material = Asset.Load<EvolutiveItemForm>(id);
                return (material?.displayName, material?.icon);
            case ResourceType.CustomizeItem:
                var part = Asset.Load<CustomizeItemForm>(id);
                return (part?.displayName, part?.icon);
            case ResourceType.LimitOver or ResourceType.SpecialQuestItem or ResourceType.GachaTicket:
                var item = Extend.Load((ItemType)type, id);
                return (item?.displayName, item?.icon);
            default:
                return default;
        }
    }
}
