namespace Orvane.Commons;

/// <summary>A page of unit icons.</summary>
public sealed class PartyPage : IconPage
{
    public static PartyPage Create(GameObject parent) => GlobalAssets.Instantiate<PartyPage>("PartyPagePrefab", parent);

    /// <summary>Creates the pages of a unit list. An entry is null if no unit is on that page.</summary>
    /// <param name="parties">The units in display order.</param>
    /// <param name="parent">The parent of the pages.</param>
    /// <param name="uiEvent">The callbacks of every icon.</param>
    /// <param name="icons">Receives the icons in list order.</param>
    /// <param name="hasUnsetSlot">Leaves the first slot free for an unset button, which the caller adds.</param>
    public static PartyPage?[] Create(
        IReadOnlyList<Party> parties, GameObject parent, UIEvent<PartyIcon>? uiEvent,
        ICollection<PartyIcon>? icons = null, bool hasUnsetSlot = false)
    {
        var reserved = hasUnsetSlot ? 1 : 0;
        var pages = new PartyPage?[(reserved + parties.Count + MaxIconCount - 1) / MaxIconCount];
        for (var i = 0; i < parties.Count; i++)
        {
            var page = pages[(reserved + i) / MaxIconCount] ??= Create(parent);
            var icon = page.AddCharacter(parties[i], uiEvent);
            icons?.Add(icon);
        }
        return pages;
    }

    public PartyIcon AddCharacter(Party party, UIEvent<PartyIcon>? uiEvent) => PartyIcon.Create(party, Object, uiEvent);
}
