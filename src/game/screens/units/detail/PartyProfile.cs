namespace Orvane.PartyDetails;

/// <summary>The component of units/profile: an animated cat on the stage of its rarity, with its name, stars and type icons.</summary>
public sealed class PartyProfile : Component
{
    /// <summary>The portrait of a spec that has none.</summary>
    private const int DefaultSpecId = 1;

    private readonly Picture[] _unitStage = null!;
    private readonly GameObject _selectedPartyRoot = null!;
    private readonly Picture _partyIcon = null!;
    private readonly Text _displayNameText = null!;
    private readonly Text _titleText = null!;
    private readonly Picture[] _rarityStars = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Picture _strikeTypeIcon = null!;
    private readonly Picture _unitTypeIcon = null!;
    private readonly Picture _genderTypeIcon = null!;

    /// <summary>Shows a spec whose character has been requested, and returns its animation.</summary>
    public FlipbookAnimation? Set(PartySpecForm spec)
    {
        _partyIcon.Sprite = spec.icon.Asset ?? Asset.Load<PartySpecForm>(DefaultSpecId)?.icon.Asset;
        PartyHelper.SetDisplayName(_displayNameText, spec);
        _titleText.Content = spec.title;
        PartyHelper.SetRarityStars(_rarityStars, spec);
        UIHelper.SetElement(_elementIcon, spec.elementType);
        PartyHelper.SetStrikeTypeSquareIcon(_strikeTypeIcon, spec);
        PartyHelper.SetUnitTypeIcon(_unitTypeIcon, spec);
        PartyHelper.SetGenderTypeIcon(_genderTypeIcon, spec);
        foreach (var (index, stage) in _unitStage.Index())
            stage.Object.ActiveSelf = index == (int)spec.rarity - 1;
        return PartyHelper.CreateFlipbook(_selectedPartyRoot, spec);
    }
}
