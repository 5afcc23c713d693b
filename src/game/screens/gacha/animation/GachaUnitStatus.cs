/*
 * Fills the card from one drawn unit. The animation player calls SetUnitStatus before the unit's
 * motion and activates the card later, on an event or a tap.
 */
namespace Orvane.GachaAnimations;

/// <summary>The card that introduces a drawn unit.</summary>
public sealed class GachaUnitStatus : Component
{
    private readonly Text _unitDescription = null!;
    private readonly Text _unitName = null!;
    private readonly Text _unitType = null!;
    private readonly Text _unitCost = null!;
    private readonly Picture _unitTypeIcon = null!;
    private readonly Picture _unitElementType = null!;
    private readonly GameObject _new = null!;

    /// <summary>
    /// Sets every field of the card, so nothing of the previous unit remains when the same card is
    /// reused in a multi draw.
    /// </summary>
    public void SetUnitStatus(GachaResultParty unit)
    {
        var spec = unit.Party.SpecForm;
        _unitDescription.Content = spec.title;
        _unitName.Content = spec.displayName;
        _unitType.Content = $"{Consts.UnitTypeName[spec.type]}タイプ";
        UIHelper.SetNumber(_unitCost, spec.cost);
        PartyHelper.SetUnitTypeIcon(_unitTypeIcon, spec);
        PartyHelper.SetElementTypeIcon(_unitElementType, unit.Party);
        _new.ActiveSelf = unit.IsNew;
    }
}
