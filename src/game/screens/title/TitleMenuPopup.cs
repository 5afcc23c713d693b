/*
 * Holds the title menu's controller and its view, whose buttons open the terms or ask before doing
 * something that restarts or deletes. Confirm wraps the shared question dialog, and the action
 * passed to it runs only on OK. Starting over passes through two such dialogs before StartOver
 * contacts the server.
 */
using Orvane.GameSocials;

namespace Orvane
{
    public sealed class TitleMenuPopupController : PopupController
    {
        public static string PrefabName => "TitleMenuPopup";

        public override bool IsLocalPrefab => true;
        public override bool IsVisibleBanned() => true;

        private void OnPressCloseBtn() => OnClose();
    }
}

namespace Orvane.TitleMenuPopups
{
    /// <summary>The title menu: clear the cache, start over, terms of service.</summary>
    public sealed class TitleMenuPopup : RootObject
    {
        private void OnPressClearCacheBtn() =>
            Confirm("キャッシュ削除", "キャッシュを削除しますか？\n画面や音楽が正常に出ない場合に\nお試しください。", ButtonType.OkIcon, PopupHelper.ClearCacheAndRestart);

        /// <summary>
        /// The second question is created inside the first one's callback, so cancelling either of
        /// them leaves the account and the data untouched.
        /// </summary>
        private void OnPressRestartBtn() =>
            Confirm("初めからスタート", "データを削除し、\nゲームを初めから開始しますか？", ButtonType.RiskIcon, () =>
                Confirm(
                    "初めからスタート",
                    $"引き継ぎ設定をしていない場合、\n元のアカウントが失われます。\nまた、{GameSocial.Instance.PlatformName}\nとの接続も解除します。\nよろしいですか？",
                    ButtonType.RiskIcon, StartOver));

        private void OnPressTerm() => PopupController.Create<ServiceTermsPopupController>();

        /// <summary>Deletes the local data only after the server has confirmed the unlink.</summary>
        private static void StartOver()
        {
            Net.Instance.AddRequest(new RemoveRequest(), _ =>
            {
                // Both steps run in the reply callback, with the sign-out before the local data is
                // reset.
                GameSocial.Instance.SignOut();
                LocalPlayer.StartOver();
            });
            // AddRequest only registers the request and its callback; this call sends it.
            Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
        }

        private static void Confirm(string title, string message, ButtonType ok, Action confirmed) =>
            CommonPopupController.Ask(title, message, "OK", confirmed, "キャンセル", type: ok);
    }
}
