/*
 * Fills one page per deck in WillAppear and from then on treats the scroll page's visible index as
 * the deck id. Pressing a slot or an edit button ends in Edit, which writes that index into the
 * shared DeckSelectParameter and opens a popup on it. SetPanels redraws the visible page once an
 * edit has changed its deck. The edited team reaches the icons through the static PartyIcon.Team,
 * which Disappear clears.
 */
namespace Orvane.DeckSelects;

/// <summary>The view of the deck list. The visible page is the deck that is edited, and becomes the current deck.</summary>
public sealed class DeckSelect : RootObject
{
    public readonly Rectangle tutorialTapArea = null!;

    private readonly GameObject _deckPages = null!;
    private readonly Template _deckPage = null!;
    private readonly ScrollPage _scrollPage = null!;

    private DeckSelectParameter _param = null!;
    private List<DeckPage> pages = [];

    private static Deck Decks => GameData.Instance.Parties.Deck;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (DeckSelectParameter)parameter!;
        pages = ListHelper.Fill<DeckPage, int>(
            _deckPages, _deckPage, Enumerable.Range(0, Consts.DeckCount), SetPage, name: id => $"Deck{id}");
        _scrollPage.Resize();
        _scrollPage.MovePage(_param.deckId, immediately: true);
        // Called directly so that the current deck id and the animation of the pages are also set
        // for the page the list opens on.
        OnWillChangeScrollPage();
        base.WillAppear(parameter, completion);
    }

    public override void Disappear()
    {
        PartyIcon.Team = null;
        GameData.Instance.Save();
        base.Disappear();
    }

    public void SetPanels() => SetPage(pages[_scrollPage.Page], _scrollPage.Page);

    /// <summary>
    /// The slot and its cat, null for an empty slot, are written before Edit hands the same
    /// parameter to the popup.
    /// </summary>
    public void OnPressPartyPanel(DeckPartyPanel panel)
    {
        (_param.selectedCharacter, _param.slotId) = (panel.Party, panel.SlotId);
        Edit<DeckChangePartyController>();
    }

    public void OnLongPressPartyPanel(DeckPartyPanel panel)
    {
        if (panel.Party is { } party)
            PartyDetailController.Show(party, isMine: true);
    }

    public void OnPressPaginate(int deckId) => _scrollPage.MovePage(deckId, immediately: false);
    public void OnPressMultiSelectBtn() => Edit<DeckCollectivelyChangePartyController>();
    public void OnPressRecommendedOrganizationBtn() => Edit<RecommendedOrganizationController>();

    public void OnPressBackBtn() => ClosePopup(notifyParent: true);

    private void SetPage(DeckPage page, int deckId) => page.Set(
        deckId, new UIEvent<DeckPartyPanel> { onPress = OnPressPartyPanel, onLongPress = OnLongPressPartyPanel },
        _param.isVisibleUnitBonus);

    private void Edit<T>()
        where T : DeckEditController
    {
        // The player may have scrolled since deckId was last written, so it is refreshed here,
        // before the team is read with it.
        _param.deckId = _scrollPage.Page;
        PartyIcon.Team = [.. Decks[_param.deckId]];
        PopupController.Create<T>(_param);
    }

    /// <summary>Only the visible page and its neighbours are animated and show the units' bonuses.</summary>
    private void OnWillChangeScrollPage()
    {
        Decks.CurrentId = _scrollPage.Page;
        foreach (var (deckId, page) in pages.Index())
        {
            // With page 2 visible, pages 1, 2 and 3 are near; with page 0 visible, pages 0 and 1
            // are.
            var isNear = Math.Abs(deckId - _scrollPage.Page) <= 1;
            page.ShowFlipbook(isNear);
            page.ShowUnitBonus(isNear);
        }
    }
}
