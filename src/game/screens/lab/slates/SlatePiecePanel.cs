/*
 * Shows a piece or the way to it. SetGotPiece stores the form and switches between picture and
 * button. A press on the panel asks first, and only a yes opens the area, with a difficulty worked
 * out from the stored form.
 */
using Orvane.Labs;

namespace Orvane.SlatePieceSelects;

/// <summary>One ninth of a slate: the piece's picture if the player has it, or else a button to the area where it drops.</summary>
public sealed class SlatePiecePanel : Component
{
    private readonly Button _areaButton = null!;
    private readonly Picture _pieceImage = null!;
    private readonly Text _worldName = null!;
    private readonly Text _areaName = null!;

    private SlatePieceForm _form = null!;

    /// <summary>
    /// Follows the rarity of the first form of the slate's party: SuperRare gives Advanced,
    /// HighRare gives Intermediate, and any other rarity gives Biginner.
    /// </summary>
    private Difficulty EventDifficulty => _form.Slate!.Party!.Forms[0]!.rarity switch
    {
        RarityType.SuperRare => Difficulty.Advanced,
        RarityType.HighRare => Difficulty.Intermediate,
        _ => Difficulty.Biginner,
    };

    public void SetGotPiece(SlatePieceForm piece, bool isOwned)
    {
        _form = piece;
        _worldName.Content = piece.Area?.World?.displayName ?? "";
        _areaName.Content = piece.Area?.displayName ?? "";
        UIHelper.SetSprite(_pieceImage, isOwned ? piece.Icon : null);
        _areaButton.Object.ActiveSelf = !isOwned;
        // The pattern also fails when the area or its world is null. The press handler relies on
        // this when it uses Area without a null check.
        _areaButton.IsInteractable = piece.Area is { IsBelonging: true, World.IsLocked: false };
    }

    private void OnPressSlatePiecePanel() => CommonPopupController.Ask(
        "石版を探しに行く", $"{AreaShortcut.Describe(_form.Area!)}\nへ移動しますか？", "はい", () => AreaShortcut.Open(_form.Area!, EventDifficulty));
}
