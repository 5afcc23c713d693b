/*
 * Shows a cat's icon, name, types and rarity, and its bonus where the caller asks for it. Set
 * keeps the cat in Party, which a press reads to open the details, so Set has to run before the
 * row is pressed.
 */
namespace Orvane.Commons;

/// <summary>The row of a cat that an event gives or favours. Pressing it opens the cat's details.</summary>
public sealed class UnitPanel : Component
{
    private readonly UnitTile _icon = null!;
    private readonly Text _name = null!;
    private readonly Picture _strikeType = null!;
    private readonly Picture _unitType = null!;
    private readonly Picture _rarityImage = null!;
    private readonly GameObject _bonus = null!;
    private readonly Text _bonusText = null!;
    private readonly Text _point = null!;

    public Party Party { get; private set; } = null!;

    public void Set(Party party, bool showsBonus)
    {
        Party = party;
        _icon.Set(party.SpecForm);
        PartyHelper.SetTitleName(_name, party);
        PartyHelper.SetStrikeTypeSquareIcon(_strikeType, party.SpecForm);
        PartyHelper.SetUnitTypeIcon(_unitType, party);
        UIHelper.SetSmallRarityStars(_rarityImage, party.SpecForm.rarity);
        // Without a bonus the bonus objects are not touched, so they stay in the state they
        // already had.
        if (!showsBonus)
            return;
        PartyHelper.SetUnitBonus(_bonus, _bonusText, party, isFriend: false);
        PartyHelper.SetUnitBonusText(_point, party, isFriend: false);
    }

    /// <summary>
    /// The event lists build these cats from ids instead of taking them from the player's
    /// belongings, so isMine is false.
    /// </summary>
    private void OnPressPanel() => PartyDetailController.Show(Party, isMine: false);
}
