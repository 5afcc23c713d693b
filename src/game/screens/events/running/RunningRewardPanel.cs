using Orvane.Stages;

namespace Orvane.RunningRewardPopups;

/// <summary>Fills a reward group with the star and best-time rewards of one level.</summary>
public static class RunningRewardPanel
{
    public static void Set(EventRewardGroup group, RunningArea area)
    {
        group.Heading = $"Lv.{area.Lv} {area.displayName}";
        group.SetRewards(ContentsOf(area), (row, content) => row.Set(content.Reward, content.Condition, content.IsEarned));
    }

    private static IEnumerable<RunningRewardPanelContent> ContentsOf(RunningArea area)
    {
        var progress = new RunningProgress(area);
        var isSingle = progress.Chapters.Length == 1;
        foreach (var (index, reward) in area.RunningRewards.Index())
        {
            yield return new(
                ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue),
                $"{(isSingle ? "" : "すべて")}{UIHelper.GetRarityCharacters(index + 1)}でクリア", index < progress.StarLevel);
        }
        if (area.runningBestTimeReward is { clearTime: > 0 } best)
        {
            yield return new(
                ContentManager.GetContent(best.type, best.rewardId, best.rewardValue),
                $"{(isSingle ? "" : "合計")}タイム {EventHelper.FormatTime(best.clearTime)} 以内", progress.IsWithinBestTime);
        }
    }
}
