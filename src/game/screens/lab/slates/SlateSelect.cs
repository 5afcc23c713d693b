/*
 * Lists the slates of a tab and opens the popups for a card. ShowTab filters the collection,
 * splits it into pages and fills them; WillAppear begins with tab 0. _slateList keeps the filtered
 * result, so a press hands the same slates in the same order to SlatePieceSelectController, and
 * the player pages through what the tab showed.
 */
namespace Orvane.SlateSelects;

/// <summary>The view of the slate collection: the slates of running quests, four on a page.</summary>
public sealed class SlateSelect : RootObject
{
    /// <summary>What each tab lists; null is everything.</summary>
    private static readonly QuestType?[] Tabs = [null, QuestType.Normal, QuestType.WorldEvent];

    private readonly ScrollPage _scrollPage = null!;
    private readonly GameObject _slatePages = null!;
    private readonly Template _slatePage = null!;
    private readonly GameObject _emptyNotice = null!;

    private List<Slate> _slateList = [];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        ShowTab(0);
        base.WillAppear(parameter, completion);
    }

    private void ShowTab(int tab)
    {
        // A null entry in Tabs makes the first test true, so tab 0 keeps every slate. Otherwise
        // the entry is bound to type and compared: tab 1 keeps Normal, tab 2 WorldEvent.
        _slateList = GameData.Instance.Slates.FindListed().FindAll(slate => Tabs[tab] is not { } type || slate.Form!.QuestType == type);
        var uiEvent = new UIEvent<SlateIcon> { onPress = OnPressSlateIcon, onLongPress = OnLongPressPartyIcon };
        _scrollPage.MoveFirstPage(immediately: true);
        // Ten slates, for example, give pages of 4, 4 and 2. An empty list gives no chunks and so
        // no pages.
        ListHelper.Fill(
            _slatePages, _slatePage, _slateList.Chunk(SlatePage.MaxIconCount),
            (SlatePage page, Slate[] slates) => page.Set(slates, uiEvent), _emptyNotice);
        _scrollPage.Resize();
    }

    private void OnPressSlateIcon(SlateIcon icon) => PopupController.Create<SlatePieceSelectController>(
        new SlatePieceSelectParameter { slateList = _slateList, selectedSlate = icon.Slate });

    private void OnLongPressPartyIcon(SlateIcon icon) => PartyDetailController.Show(new Party(icon.Slate.Form!.Party!.id), isMine: false);
}
