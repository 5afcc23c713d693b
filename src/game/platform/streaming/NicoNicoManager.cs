namespace Orvane;

/// <summary>Live broadcasting, which is not available on the desktop.</summary>
public static class NicoNicoManager
{
    public static bool IsActive => false;

    private static void PausePublish() { }

    public static class Popup
    {
        /// <summary>Asks to pause the broadcast before private data is shown, and continues only if the player agrees.</summary>
        public static void StopConfirm(Action completion) =>
            PopupController.Create<CommonPopupController>(new CommonPopupParameter
            {
                title = "ニコニコ",
                message = "個人情報保護のため\n生放送を一時停止しますか？",
                SecondButtonType = ButtonType.RiskIcon,
                onPushSecondButton = () =>
                {
                    PausePublish();
                    completion();
                },
            });
    }
}
