/*
 * Runs the map screen: it builds a page for each reached area and keeps the area name, arrows,
 * clouds and mini map in step with the page in view. WillAppear stores the parameter, picks the
 * QuestKind for the quest type and then builds the pages. Scrolling goes through MoveTo, and
 * Refresh derives everything else from the current page. The parameter is shared with the popups
 * and other screens opened from here, and Refresh keeps its area up to date.
 */
using Orvane.Stages;

namespace Orvane.AreaSelects;

/// <summary>The view of the map: one page for each area that the player has reached, with later areas above earlier ones.</summary>
public sealed partial class AreaSelect : RootObject
{
    public readonly BoxCollider tutorialTapArea = null!;

    private readonly DifficultySelecter _difficultySelecter = null!;
    private readonly Text _worldNameText = null!;
    private readonly Text _areaText = null!;
    private readonly MapClouds _cloudRoot = null!;
    private readonly MiniMap _areaMap = null!;
    private readonly GameObject _areaPagesRoot = null!;
    private readonly Template _areaPage = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly GameObject _arrowUpLock = null!;
    private readonly GameObject _arrowUp = null!;
    private readonly GameObject _arrowDown = null!;
    private readonly GameObject _treasureBtn = null!;
    private readonly GameObject _specialQuestItems = null!;
    private readonly Picture[] _specialQuestItemIcons = null!;
    private readonly Text[] _specialQuestItemCountTexts = null!;
    private readonly GameObject _availableItemListBtn = null!;
    private readonly GameObject _availableCustomizeItemListBtn = null!;
    private readonly GameObject _killCountEventBtn = null!;
    private readonly TimeBonus _timeBonus = null!;
    private readonly StoryButton _storyBtn = null!;

    private QuestParameter _param = null!;
    private QuestKind _subRootObject = null!;
    /// <summary>
    /// From the first area to the newest. Positions in this list are the area indexes used
    /// throughout the class.
    /// </summary>
    private List<Area> _areas = [];

    /// <summary>The pages in the order of their areas.</summary>
    public IReadOnlyList<AreaPage> AreaPages { get; private set; } = [];

    public DifficultySelecter DifficultySelecter => _difficultySelecter;

    /// <summary>
    /// Usable only once WillAppear has stored the parameter.
    /// </summary>
    private World World => _param.world!;
    private int MaxAreaCount => World.Areas.Length;

    /// <summary>The number of areas that the player has reached.</summary>
    private int TotalAreaCount => _areas.Count;

    /// <summary>The scroll view counts its pages from the top, the areas count from the bottom.</summary>
    private int AreaIndex => TotalAreaCount - 1 - _scrollPage.Page;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (QuestParameter)parameter!;
        // Any type not named here is treated as a normal quest.
        _subRootObject = World.Quest!.QuestType switch
        {
            QuestType.Key => new KeyQuest(this),
            QuestType.Weekly => new WeeklyQuest(this),
            QuestType.WorldEvent => new WorldEventQuest(this),
            _ => new NormalQuest(this),
        };
        _worldNameText.Content = World.displayName;
        _areaMap.SetAreaMap(World);
        GameData.Instance.SetLastWorld(_param);
        // Must come before BuildPages: a normal quest sets up the difficulty selecter here, and
        // the pages read their difficulty from it.
        _subRootObject.WillAppear();
        BuildPages();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        _subRootObject.Appear();
    }

    /// <summary>Scrolls to an area of the world that is shown.</summary>
    public void ChangePage(Area area)
    {
        // Areas are matched by id. One that the player has not reached gives -1 and is ignored.
        if (_areas.FindIndex(other => other.id == area.id) is >= 0 and var index)
            MoveTo(index, immediately: false);
    }

    private void BuildPages()
    {
        _areas = World.CalculateBelongingAreas();
        // Starts at the parameter's area. If that is null or not reached, FindIndex gives -1 and
        // Max turns it into 0, the first area.
        var start = Math.Max(0, _areas.FindIndex(area => area.id == _param.area?.id));
        var onPress = new UIEvent<ChapterPanel> { onPress = OnPressChapterPanel };
        // The pages are created from the newest area down, which puts later areas on top. The list
        // is then reversed, so that AreaPages[i] belongs to _areas[i].
        var pages = ListHelper.Fill(
            _areaPagesRoot, _areaPage, Enumerable.Reverse(_areas),
            (AreaPage page, Area area) => page.Set(area, _difficultySelecter.Difficulty, onPress), name: area => $"Area{area.id}");
        pages.Reverse();
        AreaPages = pages;
        _scrollPage.Resize();
        MoveTo(start, immediately: true);
        // Comes after MoveTo, as it reads the current page to find the area.
        Refresh();
    }

    /// <summary>
    /// Turns an area index into a page number: with 5 areas, area 0 is page 4 and area 4 is page 0.
    /// </summary>
    private void MoveTo(int areaIndex, bool immediately) => _scrollPage.MovePage(TotalAreaCount - 1 - areaIndex, immediately);

    private void Refresh()
    {
        // Needs at least one reached area. Writing the area back lets a screen that returns with
        // this parameter open the map at the same place.
        _param.area = _areas[AreaIndex];
        _areaText.Content = _param.area.displayName;
        SetArrowButtonSprites(AreaIndex);
        _areaMap.ChangeAreaMap(AreaIndex);
    }

    private void SetArrowButtonSprites(int index)
    {
        // With 3 of 5 areas reached, index 2 hides the up arrow and shows the lock and clouds,
        // while index 1 shows both arrows. With all 5 reached, index 4 shows neither up arrow nor
        // lock.
        var isNextLocked = index == TotalAreaCount - 1 && TotalAreaCount < MaxAreaCount;
        _arrowUp.ActiveSelf = index < TotalAreaCount - 1;
        _arrowDown.ActiveSelf = index > 0;
        _arrowUpLock.ActiveSelf = isNextLocked;
        _cloudRoot.SetCloud(isNextLocked);
    }

    private void OnWillChangePage() => Refresh();
    /// <summary>
    /// The index is not checked here or in OnPressPrevBtn; the arrows are hidden at the ends, where
    /// there is no further page.
    /// </summary>
    private void OnPressNextBtn() => MoveTo(AreaIndex + 1, immediately: false);
    private void OnPressPrevBtn() => MoveTo(AreaIndex - 1, immediately: false);

    private void OnChangeDifficulty()
    {
        // Rebuilds the panels on all pages, not just the visible one, so that scrolling later
        // shows the same difficulty.
        foreach (var page in AreaPages)
            page.Refresh(_difficultySelecter.Difficulty);
    }

    /// <summary>
    /// Goes through the quest kind, which may first save the difficulty or check for entry items.
    /// </summary>
    private void OnPressChapterPanel(ChapterPanel panel) => _subRootObject.GoChapterDetail(panel.Chapter);

    private void OnPressTreasureBtn() => PopupController.Create<TreasureSelectController>(_param);

    private void OnPressAvailableItemListBtn() => PopupController.Create<AvailableItemListPopupController>(_param);

    private void OnPressAvailableCustomizeItemListBtn() => PopupController.Create<AvailableCutsomizeItemListPopupController>();

    private void OnPressKillCountEventBtn()
    {
        // Coming back recreates the map from the same parameter, and so at the area last shown.
        var back = new KillCountEventParameter { back = () => AreaSelectController.Create(_param) };
        Frameworks.Controller.Create<KillCountEventController>(back);
    }
}
