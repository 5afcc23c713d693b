namespace Orvane.Commons;

/// <summary>Displays missions in widgets.</summary>
public static class MissionHelper
{
    // Indices into the category sprites. Index 0 is for limited missions.
    private const int QuestCategory = 1;
    private const int OptionCategory = 2;
    private const int LabCategory = 3;
    private const int UnitCategory = 4;

    /// <summary>Shows the reward's icon, or hides the picture if the reward has no icon.</summary>
    public static void SetIcon(Picture image, IMission mission) =>
        UIHelper.SetSprite(image, ContentManager.GetContent(mission.RewardResource, mission.RewardId, mission.RewardCount).icon);

    public static void SetDisplayName(Text text, IMission mission) => text.Content = mission.DisplayName;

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
        return name.Length > 0 ? GetRewardTextFormat(name, count) : "";
    }

    public static string GetRewardTextFormat(string name, int count) => $"{name}×{count}";

    /// <summary>The index into the category pictures, which are in the order limited, quest, other, lab, unit.</summary>
    public static int GetCategorySpriteIndex(MissionCategory category) => category switch
    {
        MissionCategory.Quest or MissionCategory.Enemy => QuestCategory,
        MissionCategory.Unit or MissionCategory.Gacha => UnitCategory,
        MissionCategory.Ship => LabCategory,
        _ => OptionCategory,
    };

    public static void SetDifficultyStars(Picture image, IReadOnlyList<Sprite> stars, IMission mission) =>
        image.Sprite = stars[mission.Star - 1];

    public static void SetCountAndTarget(Text text, IMission mission) =>
        text.Content = $"{Math.Min(mission.Value, mission.TargetValue)}/{mission.TargetValue}";

    /// <summary>With <paramref name="animate"/>, the bar grows from empty. Its fill is animated, which keeps its round ends.</summary>
    public static void SetProgressBar(Picture image, IMission mission, bool animate)
    {
        Tween.StopAllOn(image.Object);
        image.Fill = animate ? 0 : mission.Progress;
        if (animate)
            Tween.Value(image, 0, mission.Progress, 0.5, Ease.InOutQuad, fill => image.Fill = fill, clock: Clock.Real);
    }
}
