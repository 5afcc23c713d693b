/*
 * Draws one slate as a card and passes its presses on. SetSlate stores the slate and the handlers,
 * then fills the texts, pieces and badges from the slate's form. The press methods later hand this
 * icon to the stored handlers, which read Slate to learn which card was meant.
 */
namespace Orvane.SlateSelects;

/// <summary>The card of a slate: the pieces found so far and the cat that the complete slate brings.</summary>
public sealed class SlateIcon : Component
{
    private readonly Picture[] _pieces = null!;
    private readonly Text _worldName = null!;
    private readonly Text _partyName = null!;
    private readonly UnitTile _partyIcon = null!;
    private readonly Picture _rarityStar = null!;
    private readonly Text _pieceCountText = null!;
    private readonly GameObject _isCompletedImage = null!;
    private readonly GameObject _appearanceImage = null!;
    private readonly Sprite _completedCard = null!;
    private readonly Color _completedColor;

    private UIEvent<SlateIcon> _event = UIEvent<SlateIcon>.Null;

    public Slate Slate { get; private set; } = null!;

    public void SetSlate(Slate slate, UIEvent<SlateIcon> uiEvent)
    {
        (Slate, _event) = (slate, uiEvent);
        var form = slate.Form!;
        // The title, name, tile and stars are all taken from the party's first form, so they agree
        // with each other.
        var spec = form.Party!.Forms[0]!;
        _worldName.Content = form.displayName;
        _partyName.Content = spec.title + spec.displayName;
        _partyIcon.Set(spec);
        UIHelper.SetSmallRarityStars(_rarityStar, spec.rarity);
        _pieceCountText.Content = $"{slate.SlatePieces.Count}/{Consts.SlatePieceCount}";
        // Zip pairs pictures and pieces by position and stops at the shorter of the two, so the
        // order of _pieces in the prefab decides where a piece appears. A piece that is not owned
        // gets a null sprite.
        foreach (var (picture, piece) in _pieces.Zip(form.SlatePieces))
            UIHelper.SetSprite(picture, SlateHelper.IsOwned(slate, piece!) ? piece!.Icon : null);
        _appearanceImage.ActiveSelf = form.QuestType == QuestType.WorldEvent;
        _isCompletedImage.ActiveSelf = slate.isCompleted();
        if (slate.isCompleted())
            (Object.Get<Picture>()!.Sprite, _pieceCountText.Color) = (_completedCard, _completedColor);
    }

    private void OnPressIcon() => _event.onPress?.Invoke(this);
    private void OnLongPressPartyIcon() => _event.onLongPress?.Invoke(this);
}
