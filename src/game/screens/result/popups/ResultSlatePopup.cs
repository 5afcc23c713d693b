/*
 * Plays a sequence around the first slate piece of the result. WillAppear sets up the board
 * without the new piece, and Appear starts the opening effect, whose flipbook calls back to Get.
 * Get fills the slot, then goes on to Complete through a second flipbook if the slate is complete,
 * or to ShowMessage after a delay. Both paths end in Finish, which shows the last view and the
 * close button.
 */
using System.Numerics;

namespace Orvane.ResultSlatePopups;

public sealed class ResultSlatePopup : RootObject
{
    private const double OpeningTime = 0.9;
    private const double MessageDelay = 1;

    private readonly GameObject _initialEffectRoot = null!;
    private readonly Picture _iniatialImage = null!;
    private readonly GameObject _piecesRoot = null!;
    private readonly Picture[] _pieceImages = null!;
    private readonly GameObject _getRoot = null!;
    private readonly GameObject _completeRoot = null!;
    private readonly GameObject _pieceDialogRoot = null!;
    private readonly Picture _pieceDialogImage = null!;
    private readonly Text _pieceDialogText = null!;
    private readonly GameObject _completePopupRoot = null!;
    private readonly GameObject _partyRoot = null!;
    private readonly Text _getPartyName = null!;
    private readonly Picture[] _stars = null!;
    private readonly GameObject _closeButton = null!;

    private SlatePieceForm _slatePiece = null!;
    private Slate? _slate;
    private Action? _onClose;

    /// <summary>
    /// The close button appears in Finish, so its state also tells the controller when the back key
    /// may close the popup.
    /// </summary>
    public bool isFinishAnimation => _closeButton.ActiveSelf;

    /// <summary>
    /// orderNum counts from 1, so piece 1 sits in slot 0.
    /// </summary>
    private Picture NewSlot => _pieceImages[_slatePiece.orderNum - 1];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _onClose = (parameter as ResultSlatePopupParameter)?.onClose;
        _slatePiece = ResultData.Instance.SlatePieces[0].Form!;
        // Null if no slate of the player matches; the board is then empty and the slate counts as
        // incomplete.
        _slate = GameData.Instance.Slates.Find(_slatePiece.Slate!);
        SetPieces();
        _iniatialImage.Sprite = _pieceDialogImage.Sprite = _slatePiece.Icon;
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => Start(PlayInitialEffect());

    /// <summary>Shows the board as it was before the new piece.</summary>
    private void SetPieces()
    {
        foreach (var owned in _slate?.SlatePieces.Belongings.Select(piece => piece.Form).OfType<SlatePieceForm>() ?? [])
            UIHelper.SetSprite(_pieceImages[owned.orderNum - 1], owned.Icon);
        // The player's pieces may already include the new one, so its slot is hidden after the
        // loop and stays so until Get.
        NewSlot.IsEnabled = false;
    }

    private IEnumerator<Wait> PlayInitialEffect()
    {
        yield return Tween.Value(
            this, 0.3f, 1, OpeningTime, Ease.OutElastic, scale => _initialEffectRoot.LocalScale = new Vector3(scale, scale, 1));
        SoundFXHelper.Play("SlateGain");
        _initialEffectRoot.ActiveSelf = false;
        _piecesRoot.ActiveSelf = true;
        _getRoot.Position = NewSlot.Object.Position;
        SlateHelper.CreateGetFlipbook(_getRoot, _slatePiece, _ => Get());
    }

    private void Get()
    {
        _getRoot.ActiveSelf = false;
        UIHelper.SetSprite(NewSlot, _slatePiece.Icon);
        if (_slate?.isCompleted() == true)
            SlateHelper.CreateCompleteFlipbook(_completeRoot, _ => Complete());
        else
            Call(ShowMessage, MessageDelay);
    }

    private void ShowMessage()
    {
        _pieceDialogText.Content = $"{_slatePiece.DisplayName}を入手しました！";
        Finish(_pieceDialogRoot);
    }

    private void Complete()
    {
        Finish(_completePopupRoot);
        // The slate must have a party by now, as a null one throws here.
        var spec = _slatePiece.Slate!.Party!.BaseSpecForm!;
        PartyHelper.CreateFlipbook(_partyRoot, spec);
        _getPartyName.Content = spec.title + spec.displayName;
        UIHelper.SetRarityStars(_stars, spec.rarity);
    }

    private void Finish(GameObject lastView)
    {
        _piecesRoot.ActiveSelf = false;
        lastView.ActiveSelf = _closeButton.ActiveSelf = true;
    }

    /// <summary>
    /// Calls back and closes without notifying the parent, so an opener that waits for the end must
    /// pass onClose.
    /// </summary>
    private void OnPressCloseBtn()
    {
        _onClose?.Invoke();
        ClosePopup(notifyParent: false);
    }
}
