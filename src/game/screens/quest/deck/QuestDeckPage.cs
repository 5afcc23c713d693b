using Orvane.DeckSelects;

namespace Orvane;

/// <summary>One deck of the deck selection.</summary>
public abstract class QuestDeckPage : Component
{
    private readonly DeckPartyPanel[] _panel = null!;
    private readonly Text _teamNameText = null!;
    private readonly BondBonusButton _bondBonusButton = null!;

    private int _deckId;
    private UIEvent<DeckPartyPanel>? _slotEvent;

    protected Party?[] Units => GameData.Instance.Parties.Deck[_deckId];
    protected virtual IEnumerable<DeckPartyPanel> Panels => _panel;

    public void Initialize(int deckId, UIEvent<DeckPartyPanel> slotEvent)
    {
        (_deckId, _slotEvent) = (deckId, slotEvent);
        _teamNameText.Content = PartyHelper.GetDeckTab(deckId);
    }

    /// <summary>Shows the deck's current units.</summary>
    public virtual void Set()
    {
        foreach (var (slot, panel) in _panel.Index())
            panel.SetSimplePanel(slot, Units[slot], isFriend: false, _slotEvent);
    }

    public void ShowFlipbook(bool isShown)
    {
        foreach (var panel in Panels)
            panel.ShowFlipbook(isShown);
    }

    protected void SetBondBonusButton(Party?[] units) =>
        _bondBonusButton.Set(units, () => PopupController.Create<BondBonusListPopupController>(new BondBonusParameter { parties = units }));
}
