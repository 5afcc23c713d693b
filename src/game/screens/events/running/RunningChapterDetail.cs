using Orvane.ChapterDetails;
using Orvane.Stages;

namespace Orvane.RunningChapterDetails;

/// <summary>The chapters of a level with their times, and the details of the selected one.</summary>
public sealed class RunningChapterDetail : RootObject
{
    public const int ShowIconCount = 5;

    private readonly Text _areaName = null!;
    private readonly GameObject _chapters = null!;
    private readonly Template _chapterIcon = null!;
    private readonly ChapterSummary _summary = null!;
    private readonly Text _bestTimeSum = null!;
    private readonly Text _bestTimeSumTarget = null!;
    private readonly RewardIcon _bestTimeReward = null!;
    private readonly GameObject _bestTimeComplete = null!;

    private RunningQuestParameter _param = null!;
    private List<RunningChapterIcon> _icons = [];
    private RunningChapterIcon? _currentChapterIcon;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (RunningQuestParameter)parameter!;
        var area = (RunningArea)_param.Area!;
        var progress = new RunningProgress(area);
        _areaName.Content = $"Lv.{area.Lv} {area.displayName}";
        SetChapter(area, progress);
        SetInitIcon(_param.Chapter);
        SetBestTime(area.runningBestTimeReward, progress);
        base.WillAppear(parameter, completion);
    }

    private void SetChapter(RunningArea area, RunningProgress progress) => _icons = ListHelper.Fill(
        _chapters, _chapterIcon, Enumerable.Range(0, progress.Chapters.Length),
        (RunningChapterIcon icon, int index) => icon.Set(progress, index, OnPressChapterIcon),
        name: index => $"Chapter{area.Chapters[index].id}");

    private void SetInitIcon(Chapter? chapter) => OnPressChapterIcon(_icons.Find(icon => icon.Chapter?.Id == chapter?.Id) ?? _icons[0]);

    private void SetBestTime(RunningArea.RunningBestTimeReward reward, RunningProgress progress)
    {
        _bestTimeSum.Content = EventHelper.FormatTime(progress.TimeSum);
        _bestTimeSumTarget.Content = EventHelper.FormatTime(reward.clearTime);
        _bestTimeComplete.ActiveSelf = progress.IsWithinBestTime;
        _bestTimeReward.Object.ActiveSelf = reward.clearTime > 0;
        if (reward.clearTime > 0)
            _bestTimeReward.Set(reward.type, reward.rewardId, reward.rewardValue);
    }

    private void OnPressChapterIcon(RunningChapterIcon icon)
    {
        _currentChapterIcon?.SetCurrent(false);
        _currentChapterIcon = icon;
        icon.SetCurrent(true);
        _summary.Set(icon.Chapter!, icon.Chapter!.Form!.CalculatePickupEnemyList().Take(ShowIconCount), ShowIconCount);
    }

    private void OnPressEnemyPopupBtn()
    {
        _param.Chapter = _currentChapterIcon!.Chapter;
        PopupController.Create<EnemyPopupController>(_param);
    }

    private void OnPressBattleBtn()
    {
        (_param.chapter, _param.battleMode) = (_currentChapterIcon!.Chapter, BattleMode.Single);
        ClosePopup(notifyParent: false);
        Frameworks.Controller.Create<QuestDeckSelectController>(_param);
    }
}
