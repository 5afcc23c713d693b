/*
 * Fills two lists when the shop appears. The AP refill is a single row, built at once from local
 * data, while the diamond packs are requested from the server for the saved age group. Both lists
 * build their rows from the same template, and ShopItem decides what each row shows.
 */
namespace Orvane.Shops;

/// <summary>The view of the shop: the AP refill, and diamond packs that are samples and cannot be bought.</summary>
public sealed class Shop : RootObject
{
    private readonly GameObject _pricedCoinScrollContent = null!;
    private readonly GameObject _APHealScrollContent = null!;

    private Template Row => GetAsset<Template>("ShopItemPrefab")!;

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        SetAPHeals();
        SetPricedCoins();
    }

    private void SetAPHeals()
    {
        var row = Row.Instantiate(_APHealScrollContent);
        row.Name = "ApHeal";
        row.Get<ShopItem>()!.SetAPHeal();
    }

    /// <summary>
    /// The age group must be stored before the shop opens, which AgeVerificationPopup does.
    /// </summary>
    private void SetPricedCoins() => Net.Instance
        .AddQuery(new Purchases.FindRequest(GameData.Instance.AgeVerification), reply => SetShopPricedCoins(reply.PricedCoins))
        .Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private void SetShopPricedCoins(List<PricedCoin> packs)
    {
        // The reply can arrive after the view has gone, and there is then no list to fill.
        if (this.IsAlive())
            ListHelper.Fill(_pricedCoinScrollContent, Row, packs, (ShopItem row, PricedCoin pack) => row.SetPricedCoin(pack, OnPressPack));
    }

    /// <summary>
    /// The pack makes no difference: each one leads to the same page.
    /// </summary>
    private void OnPressPack(PricedCoin pack) => AddressOpener.Open("page:shop-closed");

    private void OnPressPaymentTermButton() => PopupController.Create<PaymentTermsPopupController>();

    private void OnClickPurchaseHistoryBtn() => PopupController.Create<RemainingCoinPopupController>();
}
