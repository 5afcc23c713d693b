namespace Orvane.Prototype.MultiLobies;

/// <summary>One player of the developer lobby, with that player's share of the deck.</summary>
public sealed class SlotFrame : Component
{
    private readonly Text _text = null!;
    private readonly GameObject _slots = null!;
    private readonly Template _deckUnit = null!;

    public void Set(string label, Party[] parties)
    {
        _text.Content = label;
        ListHelper.Fill(_slots, _deckUnit, parties, (DeckUnit unit, Party party) => unit.SetCharacter(party), name: _ => nameof(DeckUnit));
    }
}
