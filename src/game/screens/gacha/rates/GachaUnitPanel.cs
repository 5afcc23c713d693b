using Orvane.Gachas;

namespace Orvane.GachaDetails;

/// <summary>The large row of a rare or featured unit in the list of rates.</summary>
public sealed class GachaUnitPanel : Component
{
    private readonly UnitTile _icon = null!;
    private readonly Text _name = null!;
    private readonly Text _probability = null!;
    private readonly Picture _strikeType = null!;
    private readonly Picture _unitType = null!;
    private readonly Picture _rarityImage = null!;
    private readonly GameObject _rateup = null!;
    private readonly GameObject _bonus = null!;
    private readonly Text _bonusText = null!;

    private Party? _party;

    public void Set(Party party, GachaBallDetail ball)
    {
        _party = party;
        Object.Name = $"{party.Id}";
        _icon.Set(party.SpecForm);
        _probability.Content = ball.probability;
        _rateup.ActiveSelf = ball.appearanceRateUp;
        PartyHelper.SetTitleName(_name, party);
        PartyHelper.SetStrikeTypeSquareIcon(_strikeType, party.SpecForm);
        PartyHelper.SetUnitTypeIcon(_unitType, party);
        PartyHelper.SetUnitBonus(_bonus, _bonusText, party, isFriend: false);
        UIHelper.SetSmallRarityStars(_rarityImage, party.SpecForm.rarity);
    }

    private void OnPressButton() => PartyDetailController.Show(_party!, isMine: false);
}
