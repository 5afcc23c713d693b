namespace Orvane.RoomStandBys;

/// <summary>One unit that a member brings into the battle.</summary>
public sealed class MultiPartyPanel : Component
{
    private readonly GameObject _root = null!;
    private readonly GameObject _flipbookRoot = null!;
    private readonly GameObject _noCat = null!;
    private readonly Picture _strikeTypeIcon = null!;
    private readonly Text _costText = null!;
    private readonly Text _level = null!;

    public Party? Party { get; private set; }

    public void SetSimplePanel(Party? party, bool usesPreviousLevel)
    {
        // Every update from a peer brings new instances; comparing their specs keeps the animation from restarting.
        var isSame = party?.SpecForm.id == Party?.SpecForm.id;
        Party = party;
        _root.ActiveSelf = party is not null;
        _noCat.ActiveSelf = party is null;
        if (party is null)
            return;
        if (!isSame)
            PartyHelper.CreateFlipbook(_flipbookRoot, party);
        PartyHelper.SetStrikeTypeIcon(_strikeTypeIcon, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.SetLevel(_level, usesPreviousLevel ? party.PreviousLevel : party.Level);
    }
}
