/*
 * WillAppear fills the header, the points and the boss pages from the parameter, whose chapter
 * must carry challenge info. Appear then compares the previous points with the current ones and
 * may offer to open the partner's rewards. Pressing a boss stores its chapter in the parameter
 * before the details open. The popups and the next screens get this same parameter, so the chosen
 * chapter goes along with it.
 */
using Orvane.Stages;

namespace Orvane.ChallengeQuests;

/// <summary>Shows the player's points, the next reward and a page for each unlocked boss.</summary>
public sealed class ChallengeQuest : RootObject
{
    private readonly Text _defeatText = null!;
    private readonly Picture _bonusBar = null!;
    private readonly Text _nextBonusText = null!;
    private readonly RewardIcon _bonusIcon = null!;
    private readonly GameObject _panels = null!;
    private readonly Template _panel = null!;
    private readonly Picture _banner = null!;
    private readonly Text _worldNameText = null!;
    private readonly Text _eventPeriod = null!;
    private readonly Picture _collaboButtonImage = null!;
    private readonly GameObject _collaboButton = null!;
    private readonly StoryButton _storyButton = null!;
    private readonly ScrollPage _scrollPage = null!;

    private List<ChallengeChapterPanel> _chapterPanels = [];
    private ChallengeQuestParameter _param = null!;

    private ChallengeArea Area => (ChallengeArea)_param.Area!;
    /// <summary>
    /// Read through the parameter each time, so it follows the chapter when a boss is pressed.
    /// </summary>
    private ChallengeInfo Challenge => _param.Chapter!.ChallengeInfo!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (ChallengeQuestParameter)parameter!;
        GameData.Instance.SetLastWorld(_param);
        _banner.Sprite = Area.banner.Asset;
        _worldNameText.Content = _param.world!.displayName;
        QuestHelper.SetDuration(_eventPeriod, Area.Quest!);
        _collaboButtonImage.Sprite = Area.collaboRewardButtonImage.Asset;
        // The button exists for areas that have an image for it. Appear later uses its active
        // state to decide whether to offer the partner's rewards.
        _collaboButton.ActiveSelf = _collaboButtonImage.Sprite is not null;
        _storyButton.Set(Area.FindStories(), OnPressStoryButton);
        SetPoints(Challenge.CurrentPoint);
        SetPanels();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        var (before, now) = (Challenge.PreviousPoint, Challenge.CurrentPoint);
        // The question is asked only while this screen is on top of the stack, so it does not open
        // over another one.
        var isOnTop = PrefabControllerActivator.SharedInstance.ControllerStack.Peek() == Controller;
        // Only a threshold crossed since the previous points counts. Going from 80 to 120 points,
        // rewards at 100 and 120 match, but one at 80 does not.
        if (_collaboButton.ActiveSelf && _param.CanCollaboPopupReward && isOnTop
            && Array.Exists(Area.CollaboRewards, reward => before < reward.point && reward.point <= now))
            CreateCollaboRewardConfirmPopup();
        // Cleared whether or not the popup was opened, so that coming back with the same parameter
        // does not ask again.
        _param.CanCollaboPopupReward = false;
    }

    public void OnPressBackButton() => Frameworks.Controller.Create<HomeController>(_param);

    private void SetPoints(int points)
    {
        var goal = ChallengeGoal.Find(Area, points);
        _defeatText.Content = $"{points}Pt";
        _nextBonusText.Content = goal is null ? EventHelper.AllRewardsReached : $"つぎのほうびまで {goal.Point - points}Pt";
        // With 300 points and a goal at 400, the text shows 100Pt left and the bar is filled to
        // 0.75. Without a goal the bar is full and the icon is hidden.
        _bonusBar.Fill = goal is null ? 1 : (float)points / goal.Point;
        _bonusIcon.Object.ActiveSelf = goal is not null;
        if (goal is not null)
            _bonusIcon.Set(goal.GetContent());
    }

    private void SetPanels()
    {
        var chapters = Area.CalculateBelongingChapters();
        _chapterPanels = ListHelper.Fill(
            _panels, _panel, chapters, (ChallengeChapterPanel panel, Chapter chapter) => panel.Set(chapter, OnPressChapterPanel),
            name: chapter => $"Chapter{chapter.Id}");
        _scrollPage.Resize();
        // FindIndex gives -1 if the parameter's chapter is not among the listed ones, and the view
        // then opens on the first page.
        _scrollPage.MovePage(Math.Max(0, chapters.FindIndex(chapter => chapter.Id == _param.Chapter!.Id)), immediately: true);
        // Called directly so that the opening page starts to pulse and the others are stopped.
        OnWillChangePage();
    }

    private void CreateCollaboRewardConfirmPopup() => CommonPopupController.Ask(
        "コラボ報酬獲得", "コラボ報酬の条件を達成しました。\nすぐに確認しますか？",
        "確認する", () => PopupController.Create<ChallengeCollaboPopupController>(_param), "キャンセル");

    private void OnWillChangePage()
    {
        foreach (var (index, panel) in _chapterPanels.Index())
            panel.SetAnimation(index == _scrollPage.Page);
    }

    private void OnPressChapterPanel(ChallengeChapterPanel panel)
    {
        // Must come before the popup is created, which shows the boss of the parameter's chapter.
        _param.Chapter = panel.Chapter;
        PopupController.Create<ChallengeDetailController>(_param);
    }

    private void OnPressShowRewardButton() => PopupController.Create<ChallengeListPopupController>(_param);

    private void OnPressRuleButton() => EventHelper.ShowRules(Area.RuleSprites);

    private void OnPressCollaboButton() => PopupController.Create<ChallengeCollaboPopupController>(_param);

    private void OnPressBonusUnitButton() => PopupController.Create<ChallengeBonusUnitController>(_param);

    /// <summary>
    /// The back page and the parameter go along so that the story screen knows which screen it was
    /// opened from.
    /// </summary>
    private void OnPressStoryButton() => Frameworks.Controller.Create<StorySelectController>(
        new StorySelectParameter(Area.FindStories(), StorySelectParameter.BackPage.ChallengeQuest, _param));
}
