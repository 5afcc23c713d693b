using Orvane.Stages;

namespace Orvane.RunningRewardPopups;

/// <summary>The star and best-time rewards of the levels, with one tab per difficulty.</summary>
public sealed class RunningRewardPopup : RootObject
{
    private readonly TabBar _tab = null!;
    private readonly GameObject _panels = null!;
    private readonly Template _group = null!;

    private List<RunningArea[]> _areasByTab = [];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var areas = ((QuestParameter)parameter!).world!.Areas.OfType<RunningArea>();
        _areasByTab = [.. areas.GroupBy(area => area.Chapters[0].Difficulty).OrderBy(tab => tab.Key).Select(tab => tab.ToArray())];
        _tab.SetLabels(_areasByTab.ConvertAll(LabelOf));
        OnChangeTab(0);
        base.WillAppear(parameter, completion);
    }

    private static string LabelOf(RunningArea[] areas)
    {
        var (lowest, highest) = (areas.Min(area => area.Lv), areas.Max(area => area.Lv));
        return lowest == highest ? $"Lv.{lowest}" : $"Lv.{lowest}〜{highest}";
    }

    private static void SetArea(EventRewardGroup group, RunningArea area)
    {
        group.Heading = $"Lv.{area.Lv} {area.displayName}";
        group.SetRewards(RewardsOf(area), (row, reward) => row.Set(reward.Content, reward.Condition, reward.IsEarned));
    }

    private static IEnumerable<(Content Content, string Condition, bool IsEarned)> RewardsOf(RunningArea area)
    {
        var progress = new RunningProgress(area);
        var isSingle = progress.Chapters.Length == 1;
        foreach (var (index, reward) in area.RunningRewards.Index())
        {
            yield return (
                ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue),
                $"{(isSingle ? "" : "すべて")}{UIHelper.GetRarityCharacters(index + 1)}でクリア", index < progress.StarLevel);
        }
        if (area.runningBestTimeReward is { clearTime: > 0 } best)
        {
            yield return (
                ContentManager.GetContent(best.type, best.rewardId, best.rewardValue),
                $"{(isSingle ? "" : "合計")}タイム {EventHelper.FormatTime(best.clearTime)} 以内", progress.IsWithinBestTime);
        }
    }

    private void OnChangeTab(int index)
    {
        ListHelper.Fill<EventRewardGroup, RunningArea>(_panels, _group, _areasByTab[index], SetArea);
        ListHelper.ScrollToStart(_panels);
    }
}
