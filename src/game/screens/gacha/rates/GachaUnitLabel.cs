using Orvane.Gachas;

namespace Orvane.GachaDetails;

/// <summary>The one-line row of a common unit in the list of rates. Every other one has a background.</summary>
public sealed class GachaUnitLabel : Component
{
    private readonly Picture _background = null!;
    private readonly Text _name = null!;
    private readonly Text _probability = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Picture _unitType = null!;

    public void Set(Party party, GachaBallDetail ball)
    {
        Object.Name = $"{party.Id}";
        _name.Content = party.SpecForm.title + party.SpecForm.displayName;
        _probability.Content = ball.probability;
        PartyHelper.SetElementTypeIcon(_elementIcon, party);
        PartyHelper.SetUnitTypeIcon(_unitType, party);
        _background.IsEnabled = Object.Parent!.AllInChildren<GachaUnitLabel>(includeInactive: true).Count % 2 == 1;
    }
}
