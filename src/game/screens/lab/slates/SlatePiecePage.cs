/*
 * Holds one slate of the carousel and draws it on demand. SlatePieceSelect assigns Slate when it
 * creates the page, and calls SetActive once the slate's assets are loaded. The active flag of
 * _content also serves as the record that the page has been filled. The cat is drawn from a Party
 * made for the purpose, and the pieces from a template.
 */
namespace Orvane.SlatePieceSelects;

/// <summary>The page of one slate: the cat that it brings and its nine pieces.</summary>
public sealed class SlatePiecePage : Component
{
    /// <summary>
    /// Has to start inactive: IsActive reads this flag, and SetActive returns at once when it is
    /// set, which would leave the page unfilled.
    /// </summary>
    private readonly GameObject _content = null!;
    private readonly Text _slateName = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Text _displayNameText = null!;
    private readonly Text _titleText = null!;
    private readonly Text _costText = null!;
    private readonly GameObject _partyRoot = null!;
    private readonly Picture _rarityStars = null!;
    private readonly Picture _strikeTypeIcon = null!;
    private readonly Picture _unitTypeIcon = null!;
    private readonly GameObject _pieces = null!;
    private readonly Template _slatePiecePanel = null!;

    public Slate Slate { get; set; } = null!;

    /// <summary>Whether the page has been filled.</summary>
    public bool IsActive => _content.ActiveSelf;

    /// <summary>Fills the page, once. The slate's record must have been loaded with all its dependencies.</summary>
    public void SetActive()
    {
        if (IsActive)
            return;
        _content.ActiveSelf = true;
        // Made from the id in the slate's form and not looked up in the player's data, so the page
        // does not depend on the player having the cat.
        var party = new Party(Slate.Form!.Party!.id);
        _slateName.Content = Slate.Form.displayName;
        UIHelper.SetElement(_elementIcon, party.SpecForm.elementType);
        UIHelper.SetSmallRarityStars(_rarityStars, party.SpecForm.rarity);
        PartyHelper.SetDisplayName(_displayNameText, party);
        PartyHelper.SetTitle(_titleText, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.SetStrikeTypeIcon(_strikeTypeIcon, party);
        PartyHelper.SetUnitTypeIcon(_unitTypeIcon, party);
        PartyHelper.CreateFlipbook(_partyRoot, party);
        // OfType drops null entries as well as casting. Each panel is told whether its piece is
        // owned, which decides between picture and button.
        ListHelper.Fill(
            _pieces, _slatePiecePanel, Slate.Form.SlatePieces.OfType<SlatePieceForm>(),
            (SlatePiecePanel panel, SlatePieceForm piece) => panel.SetGotPiece(piece, SlateHelper.IsOwned(Slate, piece)),
            name: piece => $"Piece{piece.orderNum}");
    }
}
