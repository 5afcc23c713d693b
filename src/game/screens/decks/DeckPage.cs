namespace Orvane.DeckSelects;

/// <summary>One deck of the deck list.</summary>
public sealed class DeckPage : Component
{
    private readonly Text _tabText = null!;
    private readonly DeckPartyPanel[] _panel = null!;
    private readonly BondBonusButton _bondBonusButton = null!;

    /// <summary>Adds a page for a deck in a shared battle. The deck list, which has the template, must be open.</summary>
    public static DeckPage CreateMulti(int deckId, GameObject parent, UIEvent<DeckPartyPanel> slotEvent, bool isVisibleUnitBonus)
    {
        var page = RootObject.GetAsset<DeckSelect, Template>("MultiPagePrefab")!.Instantiate(parent).Get<DeckPage>()!;
        page.Set(deckId, slotEvent, isVisibleUnitBonus);
        return page;
    }

    /// <summary>Shows the deck's current units.</summary>
    public void Set(int deckId, UIEvent<DeckPartyPanel> slotEvent, bool isVisibleUnitBonus)
    {
        var parties = GameData.Instance.Parties.Deck[deckId];
        _tabText.Content = PartyHelper.GetDeckTab(deckId);
        foreach (var (slot, panel) in _panel.Index())
        {
            panel.IsVisibleUnitBonus = isVisibleUnitBonus;
            panel.SetPanel(slot, parties[slot], isFriend: false, slotEvent);
        }
        _bondBonusButton.Set(
            parties, () => PopupController.Create<BondBonusListPopupController>(new BondBonusParameter { parties = parties }));
    }

    public void ShowFlipbook(bool isShown)
    {
        foreach (var panel in _panel)
            panel.ShowFlipbook(isShown);
    }

    public void ShowUnitBonus(bool isShown)
    {
        foreach (var panel in _panel)
            panel.ShowUnitBonus(isShown);
    }
}
