/*
 * Fills a shop row in one of two ways, chosen by calling SetPricedCoin or SetAPHeal. A pack row
 * shows its data and hands presses to the caller's callback. The AP row handles its press itself:
 * it opens a confirmation, refills on the second button, and then checks again whether another
 * refill is possible.
 */
namespace Orvane.Shops;

/// <summary>One row of the shop: a pack of diamonds or the AP refill.</summary>
public sealed class ShopItem : Component
{
    private const int ApHealCost = Consts.RequiredPricedCoinToApHeal;

    private readonly GameObject _pricedCoinIcon = null!;
    private readonly GameObject _aPHealIcon = null!;
    private readonly GameObject _tagIcon = null!;
    private readonly GameObject _diaMark = null!;
    private readonly Text _amountLabelText = null!;
    private readonly Text _itemNameText = null!;
    private readonly Text _amountText = null!;
    private readonly Text _messageText = null!;
    private readonly Text _priceText = null!;
    private readonly Text _btnText = null!;
    private readonly Button _button = null!;

    private static User Player => GameData.Instance.Player;

    public void SetPricedCoin(PricedCoin pack, Action<PricedCoin> onClickPricedCoin)
    {
        _pricedCoinIcon.ActiveSelf = true;
        _tagIcon.ActiveSelf = pack.type == PricedCoin.Type.Bonus;
        _amountLabelText.Content = $"×{pack.count}";
        _itemNameText.Content = "ダイヤ";
        _messageText.Content = pack.description;
        _amountText.Content = $"{pack.count}個";
        // Packs without a price are samples, and pressing them explains that.
        (_priceText.Content, _btnText.Content) = pack.price > 0 ? ($"¥{pack.price}", "購入") : ("見本", "くわしく");
        _button.Press.Add(() => onClickPricedCoin(pack));
    }

    public void SetAPHeal()
    {
        _aPHealIcon.ActiveSelf = _diaMark.ActiveSelf = true;
        _amountLabelText.Content = "MAX";
        _itemNameText.Content = _btnText.Content = "AP全回復";
        // Turns the cost into full-width digits by moving each one by its distance from '0'. A
        // cost of 50 would give '５０', as '5' - '0' is 5 and '０' + 5 is '５'. This works for digits
        // alone, so the cost must not be negative.
        var fullWidthCost = string.Concat($"{ApHealCost}".Select(digit => (char)(digit - '0' + '０')));
        _priceText.Content = $"{fullWidthCost}個消費";
        SetApHealEnable();
        _button.Press.Add(CreateApHealPopup);
    }

    /// <summary>
    /// Sets the message and the button together from the player's current state, so it has to run
    /// again whenever the balance or the AP changes.
    /// </summary>
    private void SetApHealEnable()
    {
        var isLimited = Player.Stamina.IsLimitedValue;
        _messageText.Content = isLimited ? $"APは{Stamina.LimitedValue}までしか\n持てません" : "ダイヤを消費して\nAPを全回復します";
        // A balance equal to the cost is enough: with a cost of 50, 50 diamonds enable the button
        // and 49 do not. Limited AP disables it whatever the balance.
        _button.IsInteractable = Player.PricedCoin >= ApHealCost && !isLimited;
    }

    /// <summary>
    /// Built on each press, so the balance in the message is that of the moment of pressing and not
    /// of when the row was filled.
    /// </summary>
    private void CreateApHealPopup() => PopupController.Create<CommonPopupController>(new CommonPopupParameter
    {
        title = "AP全回復",
        messageFontSize = 20,
        message = $"\nダイヤ{ApHealCost}個を消費して、APを全回復します。\nよろしいですか？\n\n全回復：ダイヤ{ApHealCost}個\n所持ダイヤ：{Player.PricedCoin}個",
        FirstButtonText = "閉じる",
        SecondButtonText = "回復する",
        CloseWithNotifyParent = true,
        onPushSecondButton = () =>
        {
            SoundFXHelper.Play("ApHeal");
            GameData.Instance.HealApWithPricedCoin();
            // The refill can use up the diamonds or bring the AP to its limit, so the row behind
            // the popup is brought up to date.
            SetApHealEnable();
        },
    });
}
