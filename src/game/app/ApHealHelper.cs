namespace Orvane.Commons;

/// <summary>The ways to new AP, and into the shop.</summary>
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

    public static void CreateApHealItemPopup() => PopupController.Create("ApHealItemPopup");

    /// <summary>Who has too few diamonds is led to the shop.</summary>
    public static void CreateApHealDiamondPopup()
    {
        if (GameData.Instance.Player.PricedCoin < Consts.RequiredPricedCoinToApHeal)
            CreateJumpShopDialog();
        else
            PopupController.Create("ApHealDiamondPopup");
    }

    public static void CreateJumpShopDialog() =>
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "確認",
            message = "\nダイヤが足りません\nショップに移動しますか？",
            FirstButtonText = "はい",
            FirstButtonType = ButtonType.OkIcon,
            onPushFirstButton = GoToShop,
            SecondButtonText = "いいえ",
            SecondButtonType = ButtonType.DefaultIcon,
        });

    /// <summary>Leaves the room, if there is one, and asks for the player's age; the shop comes after that.</summary>
    public static void CreateShopIfVerified()
    {
        NetplayManager.Instance?.Disconnect();
        CreateShopFromFooterIfVerified();
    }

    /// <summary>The same from the menu, where rooms stay open.</summary>
    public static void CreateShopFromFooterIfVerified() => PopupController.Create("AgeVerificationPopup");

    private static void GoToShop()
    {
        if (NicoNicoManager.IsActive)
            NicoNicoManager.Popup.StopConfirm(CreateShopIfVerified);
        else
            CreateShopIfVerified();
    }
}
