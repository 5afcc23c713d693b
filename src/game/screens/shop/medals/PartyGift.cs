/*
 * Fills a unit's row from a Party built out of the gift's form_id, and opens the detail view for
 * that same Party on a long press.
 */
namespace Orvane.MedalExchangers;

/// <summary>The row of a unit.</summary>
public sealed class PartyGift : Gift
{
    private readonly GiftStatus _status = null!;
    private readonly Sprite _pickUpBg = null!;
    private readonly GameObject _pickUpIcon = null!;

    private Party? _party;

    public override void SetPanel(MedalGift gift, bool isPickUpGift)
    {
        base.SetPanel(gift, isPickUpGift);
        _status.Set(_party = new Party(gift.form_id));
        if (isPickUpGift)
            SetPickUpUnit();
    }

    private void SetPickUpUnit()
    {
        _pickUpIcon.ActiveSelf = true;
        Object.Get<Picture>()!.Sprite = _pickUpBg;
    }

    /// <summary>
    /// _party is null until SetPanel has run, so the row must be filled before it can be pressed.
    /// </summary>
    private void OnLongPressPartyIcon() => PartyDetailController.Show(_party!, isMine: false);
}
