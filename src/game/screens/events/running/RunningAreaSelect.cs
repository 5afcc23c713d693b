using Orvane.Stages;

namespace Orvane.RunningAreaSelects;

/// <summary>The race track, in pages of five levels with later pages above earlier ones.</summary>
public sealed class RunningAreaSelect : RootObject
{
    private readonly Picture _banner = null!;
    private readonly Text _worldNameText = null!;
    private readonly Text _eventPeriod = null!;
    private readonly PageNaviPoint _areaMap = null!;
    private readonly GameObject _areaPagesRoot = null!;
    private readonly Template _areaPage = null!;
    private readonly ScrollPage _scrollPage = null!;

    private RunningQuestParameter _param = null!;

    private RunningWorld World => _param.RunningWorld!;
    private int PageCount => ListHelper.PageCount(World.Areas.Length, RunningAreaPage.PanelCount);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (RunningQuestParameter)parameter!;
        _banner.Sprite = World.Banner;
        _worldNameText.Content = World.displayName;
        QuestHelper.SetDuration(_eventPeriod, World.Quest!);
        _areaMap.Create(PageCount);
        SetPanels();
        _scrollPage.Resize();
        var start = World.LastStage is RunningExtraArea { CanChallengeLastBoss: true } ? PageCount - 1 : 0;
        _scrollPage.MovePage(Flip(start), immediately: true);
        OnWillChangePage();
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayMainBGM();

    /// <summary>Converts between the scroll view's pages, counted from the top, and the levels' pages, counted from the bottom.</summary>
    private int Flip(int page) => PageCount - 1 - page;

    private void SetPanels()
    {
        var areas = World.Areas.Cast<RunningArea>().ToList();
        var current = areas.Find(area => !area.IsComplete());
        var onPress = new UIEvent<RunningChapterPanel> { onPress = OnPressPanel };
        ListHelper.Fill(
            _areaPagesRoot, _areaPage, areas.Chunk(RunningAreaPage.PanelCount).Reverse(),
            (RunningAreaPage page, RunningArea[] slice) => page.Set(slice, current, onPress));
    }

    private void OnWillChangePage() => _areaMap.SetCurrentPoint(Flip(_scrollPage.Page));

    private void OnPressPanel(RunningChapterPanel panel)
    {
        (_param.area, _param.chapter) = (panel.Area, panel.NextChapter);
        PopupController.Create<RunningChapterDetailController>(_param);
    }

    private void OnPressRewardBtn() => PopupController.Create<RunningRewardPopupController>(_param);

    private void OnPressBackBtn() => Frameworks.Controller.Create<RunningQuestController>(_param);
}
