namespace Orvane.DeckCollectivelyChangeParties;

/// <summary>The working copy of a deck as a row of icons, with a marker on the slot that is filled next.</summary>
public sealed class CollectivelyDeck : Component
{
    private readonly List<PartyIcon> _icons = [];

    public IEnumerable<PartyIcon> Icons => _icons;

    /// <summary>The unit of each slot, or null.</summary>
    public Party?[] Deck { get; private set; } = [];
    public int TargetSlotId { get; private set; }

    /// <summary>Adds a row for a deck in a shared battle. The bulk edit, which has the template, must be open.</summary>
    public static CollectivelyDeck CreateMulti(Party?[] parties, GameObject parent)
    {
        var template = RootObject.GetAsset<DeckCollectivelyChangeParty, Template>("MultiCollectivelyDeckPrefab")!;
        var deck = template.Instantiate(parent).Get<CollectivelyDeck>()!;
        deck.Set(parties);
        return deck;
    }

    /// <summary>Copies a deck and marks its first empty slot, or else its first. Call it once.</summary>
    public void Set(Party?[] parties)
    {
        Deck = [.. parties];
        var uiEvent = new UIEvent<PartyIcon> { onPress = OnPressDeckIcon };
        _icons.AddRange(Deck.Select(party => PartyIcon.Create(party, Object, uiEvent)));
        RefreshIcons();
        SelectSlot(Math.Max(0, FindEmptySlotId()));
    }

    /// <summary>Fills or empties the marked slot and moves the marker on.</summary>
    public void Replace(Party? party)
    {
        Orvane.Deck.Place(Deck, TargetSlotId, party);
        RefreshIcons();
        SelectSlot((TargetSlotId + 1) % Deck.Length);
    }

    /// <summary>Empties every slot.</summary>
    public void Dissolution()
    {
        Array.Clear(Deck);
        RefreshIcons();
        SelectSlot(0);
    }

    /// <summary>Labels the units with their levels, whatever the lists are sorted by.</summary>
    public void RefreshLabel()
    {
        foreach (var icon in _icons.Where(icon => icon.Party is not null))
            icon.SetLabel(SortType.Id, icon.Party!);
    }

    /// <summary>The slot that holds a unit, or -1.</summary>
    public int FindPartyIndex(Party? party) => Array.IndexOf(Deck, party);

    private int FindEmptySlotId() => FindPartyIndex(null);
    private int FindSlotId(PartyIcon icon) => _icons.IndexOf(icon);

    private void OnPressDeckIcon(PartyIcon icon) => SelectSlot(FindSlotId(icon));

    private void SelectSlot(int slotId)
    {
        TargetSlotId = slotId;
        foreach (var (slot, icon) in _icons.Index())
            icon.Selected = slot == slotId;
    }

    private void RefreshIcons()
    {
        foreach (var (slot, icon) in _icons.Index())
        {
            icon.SetCharacter(Deck[slot]);
            icon.SetUnitBonus();
            icon.Object.Name = $"Slot{slot}";
        }
    }
}
