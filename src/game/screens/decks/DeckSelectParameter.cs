namespace Orvane;

/// <summary>The deck list's parameter. The list hands the same object to every popup that edits a deck.</summary>
public sealed class DeckSelectParameter : PartyParameter
{
    public int deckId;

    /// <summary>The slot being changed. <see cref="PartyParameter.selectedCharacter"/> is the unit in it.</summary>
    public int slotId;
}
