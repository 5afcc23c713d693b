namespace Orvane.Commons;

/// <summary>Opens the popups that restore AP, and the ones that lead to the shop.</summary>
public static class ApHealHelper
{
    public static void CreateApHealPopup() =>
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "AP回復",
            message = "ダイヤまたはアイテムを\n使用してAPを回復しますか？",
            hasThreeButton = true,
            FirstButtonText = "ダイヤ使用",
            FirstButtonType = ButtonType.OkIcon,
            onPushFirstButton = CreateApHealDiamondPopup,
            SecondButtonText = "アイテム使用",
            SecondButtonType = ButtonType.OkIcon,
            onPushSecondButton = CreateApHealItemPopup,
            ThirdButtonType = ButtonType.DefaultIcon,
            IsBlockBackKey = true,
        });

    public static void CreateApHealItemPopup() => PopupController.Create<ApHealItemPopupController>();

    /// <summary>Offers the shop instead if the player has too few diamonds.</summary>
    public static void CreateApHealDiamondPopup()
    {
        if (GameData.Instance.Player.PricedCoin < Consts.RequiredPricedCoinToApHeal)
            CreateJumpShopDialog();
        else
            PopupController.Create<ApHealDiamondPopupController>();
    }

    public static void CreateJumpShopDialog() =>
        CommonPopupController.Ask("確認", "\nダイヤが足りません\nショップに移動しますか？", "はい", GoToShop);

    /// <summary>Opens the age check that precedes the shop. When the shop opens, the player leaves the current room, if any.</summary>
    public static void CreateShopIfVerified() =>
        PopupController.Create(ScreenNames.AgeVerificationPopup, new AgeVerificationParameter { LeavesRoom = true });

    /// <summary>Opens the age check that precedes the shop, without leaving the current room.</summary>
    public static void CreateShopFromFooterIfVerified() => PopupController.Create(ScreenNames.AgeVerificationPopup);

    private static void GoToShop() => NicoNicoManager.PauseBefore(CreateShopIfVerified);
}
