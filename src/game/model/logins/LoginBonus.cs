using Orvane.Nets;

namespace Orvane;

/// <summary>One day of a login sheet.</summary>
public sealed class LoginBonus(Dictionary<string, object?> data)
{
    public readonly int sheetId = Number(data, "sheet_id");
    public readonly int sheetIndex = Number(data, "sheet_index");
    public readonly ResourceType rewardType = (ResourceType)Number(data, "reward_type_id");
    public readonly int rewardId = Number(data, "reward_id");
    public readonly int rewardCount = Number(data, "reward_count");

    public Content GetContent() => ContentManager.GetContent(rewardType, rewardId, rewardCount);

    public void AddAssetToRequest(Asset.DependencyMode mode) => ContentManager.AddAssetToRequest(rewardType, rewardId, mode);

    private static int Number(Dictionary<string, object?> data, string key) =>
        data.TryGetValue(key, out var value) && value is null ? 0 : data.Int(key);
}
