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

    private void OnChangeTab(int index)
    {
        ListHelper.Fill<EventRewardGroup, RunningArea>(_panels, _group, _areasByTab[index], RunningRewardPanel.Set);
        ListHelper.ScrollToStart(_panels);
    }
}
