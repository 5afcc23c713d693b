namespace Orvane;

/// <summary>The deck and the slot that are being edited. The edit popups share one instance and write into it.</summary>
public sealed class DeckSelectParameter : PartyParameter
{
    public int deckId;
    public int slotId;
}
