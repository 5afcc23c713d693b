/*
 * Fills one tile of the result list and opens the unit's details when it is pressed. Set must run
 * before a press, because the handler relies on the stored party.
 */
namespace Orvane.GachaResults;

/// <summary>One drawn unit, marked as new, as graded up, or with what it turned into at its maximum grade.</summary>
public sealed class GachaResultIcon : Component
{
    private readonly UnitTile _tile = null!;
    private readonly GameObject _new = null!;
    private readonly GameObject _coin = null!;
    private readonly Picture _book = null!;
    private readonly Picture _limitUp = null!;

    private Party? _party;

    public void Set(GachaResultParty unit)
    {
        var party = _party = unit.Party;
        _tile.Set(party.SpecForm);
        _new.ActiveSelf = unit.IsNew;
        // At the maximum grade a unit shows either the coin or the book, never both, depending on
        // IsSurplusPresent.
        _coin.ActiveSelf = unit.IsMaxGradeUp && !party.IsSurplusPresent;
        UIHelper.SetSprite(_book, unit.IsMaxGradeUp && party.IsSurplusPresent ? party.MaxGradeUpOverRarePresent.GetContent().icon : null);
        // Sprites count from 0, so a Count of 1 takes sprite 0. At Count 0 or at the maximum
        // grade, null is passed instead.
        UIHelper.SetSprite(
            _limitUp, unit is { IsMaxGradeUp: false, Count: > 0 } ? GlobalAssets.GetSprite("LimitOverSprites", unit.Count - 1) : null);
    }

    private void OnPressIcon() => PartyDetailController.Show(_party!, isMine: true);
}
