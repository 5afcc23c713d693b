using Orvane.Homes;

namespace Orvane.StorySelects;

/// <summary>The view of the story list. A story opened from it returns to the quest screen, not to the list.</summary>
public sealed class StorySelect : RootObject
{
    private readonly GameObject _homeBannerPosition = null!;
    private readonly GameObject _contentRoot = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly GameObject _host = null!;
    private readonly Template _storyPanel = null!;
    private StorySelectParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as StorySelectParameter ?? new StorySelectParameter();
        SetBanner();
        SetStoryPanels();
        FlipbookReference.Rozi.Create(_host)?.Play("smile", FlipbookAnimation.PlayLoop);
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        base.Appear();
    }

    /// <summary>Returns to the quest screen, or home if there is none. Also runs after a story, when this view has been destroyed.</summary>
    public void OnClose()
    {
        if (_param.questParam is null)
            Frameworks.Controller.Create<HomeController>();
        else if (_param.backPage == StorySelectParameter.BackPage.ChallengeQuest)
            ChallengeQuestController.Create(_param.questParam);
        else if (_param.backPage == StorySelectParameter.BackPage.AreaSelect)
            AreaSelectController.Create(_param.questParam);
    }

    private void SetBanner()
    {
        if (_param.stories is [{ Banner: { } banner }, ..])
            HomeBannerPanel.Create(banner, _homeBannerPosition, panel => panel.Form.OnPress());
    }

    private void SetStoryPanels() => ListHelper.Fill(
        _contentRoot, _storyPanel, _param.stories, (StoryPanel panel, StoryForm story) => panel.Set(story, OnPressStoryPanel),
        _emptyNotice);

    private void OnPressStoryPanel(StoryPanel panel) =>
        Frameworks.Controller.Create<StoryController>(new StoryParameter { storyId = panel.Story.id, onComplete = OnClose });
}
