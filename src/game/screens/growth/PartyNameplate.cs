namespace Orvane;

/// <summary>The component of growth/nameplate: a unit's element, title, name and stars.</summary>
public sealed class PartyNameplate : Component
{
    private readonly Picture _elementIcon = null!;
    private readonly Text _titleText = null!;
    private readonly Text _displayNameText = null!;
    private readonly Picture[] _rarityStars = null!;

    public void Set(Party party)
    {
        PartyHelper.SetElementTypeIcon(_elementIcon, party);
        PartyHelper.SetTitle(_titleText, party);
        PartyHelper.SetDisplayName(_displayNameText, party);
        PartyHelper.SetRarityStars(_rarityStars, party);
    }
}
