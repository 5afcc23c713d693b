/*
 * Shows a cat's portrait and four of its values through PartyHelper, and can be set again when its
 * slot is filled or emptied.
 */
using Orvane.LeaderChanges;

namespace Orvane.DeckChangeParties;

/// <summary>The component of decks/card: an animated cat with its main values.</summary>
public sealed class PartyComponent : Component
{
    private readonly LeaderPanel portrait = null!;
    private readonly GameObject statuses = null!;
    private readonly Text lifeText = null!;
    private readonly Text combatAttackText = null!;
    private readonly Text strikeAttackText = null!;
    private readonly Text magicPowerText = null!;

    /// <summary>Null leaves the card empty.</summary>
    public void SetCharacter(Party? party)
    {
        portrait.SetCharacter(party);
        // The values are hidden before the early return, so the texts of a previous cat stay out
        // of sight on an empty card.
        statuses.ActiveSelf = party is not null;
        if (party is null)
            return;
        PartyHelper.SetLife(lifeText, party);
        PartyHelper.SetCombatAttack(combatAttackText, party);
        PartyHelper.SetStrikeAttack(strikeAttackText, party);
        PartyHelper.SetMagicPower(magicPowerText, party);
    }
}
