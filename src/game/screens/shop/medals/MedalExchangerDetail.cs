/*
 * Shows one medal offer and starts its exchange. WillAppear takes the gift from the parameter and
 * keeps it in _selectedGift; SetMedalInfo then fills in price, balance, warning and button state,
 * and SetCurrentGift picks the party or the default layout. OnPressExchange closes the popup
 * before exchanging the kept gift, and ExchangedMessagePopup runs once the exchange calls back.
 */
using Orvane.MedalExchangers;

namespace Orvane.MedalExchangerDetails;

/// <summary>The view of one offer, with its price and the button that exchanges it.</summary>
public sealed class MedalExchangerDetail : RootObject
{
    private readonly Text _subscription = null!;
    private readonly Text _title = null!;
    private readonly Text _name = null!;
    private readonly Picture _rarity = null!;
    private readonly Text _medal = null!;
    private readonly Text _hasMedal = null!;
    private readonly Color _shortColor;
    private readonly Text _message = null!;
    private readonly Button _exchangeButton = null!;

    private readonly GameObject _defaultGiftDetail = null!;
    private readonly Picture _icon = null!;
    private readonly Text _description = null!;

    private readonly GameObject _partyGiftDetail = null!;
    private readonly GameObject _selectedPartyRoot = null!;
    private readonly Picture _elementTypeIcon = null!;
    private readonly Picture _unitTypeBalloon = null!;
    private readonly Text _costText = null!;
    private readonly GiftStatus _status = null!;

    private MedalGift _selectedGift = new();

    private static GameText Texts => GameText.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // The parameter must be a MedalExchangerDetailParameter: another type fails the cast, and
        // null fails on reading selectedGift.
        _selectedGift = ((MedalExchangerDetailParameter)parameter!).selectedGift;
        SetMedalInfo(_selectedGift);
        SetCurrentGift(_selectedGift);
        base.WillAppear(parameter, completion);
    }

    private static void ExchangedMessagePopup(MedalGift gift)
    {
        var content = gift.GetContent();
        MessageDialogController.Create(new MessageDialogParameter("交換完了", $"{content.title}{content.displayName}をプレゼントBOXに付与しました"));
        // The list may no longer exist when the exchange calls back, so its refresh is skipped if
        // no instance is found.
        GetInstance<MedalExchanger>()?.ReSet();
    }

    private void SetMedalInfo(MedalGift gift)
    {
        _medal.Content = UIHelper.WithComma(gift.medal);
        _hasMedal.Content = UIHelper.WithComma(GameData.Instance.Player.Medal);
        if (!gift.IsAffordable)
            _hasMedal.Color = _shortColor;
        // Ownership is tested first, so an owned ship that is also too expensive shows the
        // "already owned" warning. The message is empty in just the case that enables the button
        // below.
        _message.Content = gift.IsOwnedShip ? Texts.warningHasAlready : gift.IsAffordable ? "" : Texts.warningShortMedal;
        _exchangeButton.IsInteractable = gift is { IsAffordable: true, IsOwnedShip: false };
    }

    private void SetCurrentGift(MedalGift gift)
    {
        var content = gift.GetContent();
        _subscription.Content = UIHelper.Format(Texts.sceneMedalExchangerDetailSubscription, content.ResourceName);
        _title.Content = content.title;
        _name.Content = gift.IsParty ? content.displayName : content.DisplayName;
        _rarity.Object.ActiveSelf = content.rarity != RarityType.None;
        if (content.rarity != RarityType.None)
            UIHelper.SetSmallRarityStars(_rarity, content.rarity);
        _partyGiftDetail.ActiveSelf = gift.IsParty;
        _defaultGiftDetail.ActiveSelf = !gift.IsParty;
        if (!gift.IsParty)
        {
            (_icon.Sprite, _description.Content) = (content.icon, content.description);
            // The rest builds a Party from form_id, which is done for party gifts only.
            return;
        }
        var party = new Party(gift.form_id);
        _status.Set(party);
        PartyHelper.SetElementTypeIcon(_elementTypeIcon, party);
        PartyHelper.SetUnitTypeBalloon(_unitTypeBalloon, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.CreateFlipbook(_selectedPartyRoot, party);
    }

    private void OnPressExchange()
    {
        // The local ties the callback to the gift that was pressed, even if _selectedGift is set
        // again before the exchange completes.
        var gift = _selectedGift;
        ClosePopup(notifyParent: false);
        // When ShowIfEnded returns true, no exchange is sent.
        if (!MedalExchanger.ShowIfEnded(gift))
            gift.Exchange(() => ExchangedMessagePopup(gift));
    }
}
