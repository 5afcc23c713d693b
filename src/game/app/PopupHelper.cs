using Orvane.Rooms;

namespace Orvane.Commons;

/// <summary>
/// Error and notice popups shared by several screens. Most multiplayer errors disconnect from the room service first. Callbacks
/// run when the player closes the popup.
/// </summary>
public static class PopupHelper
{
    public const string NetplayErrorTitle = "マルチ通信エラー";
    public const string LocationErrorTitle = "位置情報エラー";
    public const string AssetBundleErrorTitle = "ダウンロードエラー";

    private const string FailedJoin = "ルームに参加できませんでした。";

    /// <summary>Advises better reception, unless the server is in the same program.</summary>
    public static string ConnectionErrorMessage =>
        IsServerHosted
            ? "通信に失敗しました。\r\n再接続してください。"
            : "通信に失敗しました。\r\n電波状態のよい場所に移動して\r\n再接続してください。";

    private static bool IsServerHosted => Nets.Config.Load().HostedServer is not null;

    public static void PopupFatalError() =>
        ShowMessage("エラー", "エラーが発生しました。\r\nタイトルに戻ります。", () => AppController.RestartApplication(cacheClear: false), "タイトルへ");

    public static void PopupNetplayConnectionError(Action? onClose = null) =>
        Disconnect(() => ShowMessage(
            NetplayErrorTitle, "通信に失敗しました。" + (IsServerHosted ? "" : "\r\n電波状態のよい場所に移動してください。"), onClose));

    public static void PopupNetplayConnectionInviteCloseRoomError(Action? onClose = null) =>
        Disconnect(() => ShowMessage(NetplayErrorTitle, "通信が切断されました。\r\n招待URLから同じ部屋へ\r\n接続できます", onClose));

    public static void PopupBattleConnectionError(Action? onClose = null) =>
        ShowMessage(NetplayErrorTitle, "通信が切れたため、バトルを続行できません", onClose, "中止する");

    public static void PopupNetplayCreatingRoom(Action? onClose = null) =>
        Disconnect(() => ShowMessage(NetplayErrorTitle, "ルームの作成に失敗しました。\r\nしばらくしてから\r\nやりなおしてください。", onClose));

    /// <summary>Calls it a connection error only if the reason is unknown.</summary>
    public static void PopupFailedJoinRoom(Action? onClose = null, RoomRefusal reason = RoomRefusal.Unknown)
    {
        if (reason == RoomRefusal.Missing)
            PopupRoomMasterNotFindError(onClose);
        else if (reason == RoomRefusal.Closed)
            ShowFailedJoin("出撃済み", "このルームは、もう出撃したあとです。", onClose);
        else if (reason == RoomRefusal.Full)
            ShowFailedJoin("満員", "このルームは満員です。", onClose);
        else
            Disconnect(() => ShowMessage(NetplayErrorTitle, FailedJoin, onClose));
    }

    public static void PopupWrongRoomPassword(Action? onClose = null) =>
        ShowFailedJoin("あいことば", "あいことばがちがいます。", onClose);

    public static void PopupNetplayRoomTimeout(Action? onClose = null) =>
        Disconnect(() => ShowMessage(NetplayErrorTitle, "制限時間が過ぎたため、\r\n接続が切れました。", onClose));

    public static void PopupRoomMasterNotFindError(Action? onClose = null) =>
        Disconnect(() => ShowMessage("ルーム閉鎖", "ホストが退出したため、このルームは閉鎖されます", onClose));

    public static void PopupLocationError(Action? onClose = null) =>
        ShowMessage(LocationErrorTitle, "端末の設定から\r\n位置情報サービスを\r\nオンにしてください。", onClose);

    public static void PopupIOError() =>
        ShowMessage(AssetBundleErrorTitle, "ダウンロードに失敗しました。\r\nストレージに十分な空き領域が\r\nあるかご確認ください。", Game.Current.Quit, "終了する");

    public static void PopupStaminaLimit() =>
        DialogHelper.CreateDialog("AP回復", $"APは{Stamina.LimitedValue}までしか持てません。\n使ってから、どうぞ。");

    public static void PopupLockedQuest(string questName) => DialogHelper.CreateDialog("確認", $"{questName}を\nクリア後に挑戦できます");

    public static void PopupNetplayConnectionErrorWithRetrying(Action? onOk = null, Action? onRetry = null) =>
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = NetplayErrorTitle,
            message = ConnectionErrorMessage,
            onPushFirstButton = onOk,
            SecondButtonText = "再接続する",
            onPushSecondButton = onRetry,
            isUnasked = true,
        });

    public static void PopupAssetBundleError(Action? onClose = null) =>
        PopupController.Create<CommonPopupController>(DownloadError(
            IsServerHosted ? "再接続してください。" : "電波の状態のよい場所に移動してください。", onClose));

    public static void PopupAssetBundleErrorWithClearCache(Action? onClose = null)
    {
        var parameter = DownloadError("繰り返し失敗する場合はキャッシュ削除を\r\nお試しください。", onClose);
        parameter.hasThreeButton = true;
        parameter.ThirdButtonText = "キャッシュ削除";
        parameter.onPushThirdButton = ClearCacheAndRestart;
        PopupController.Create<CommonPopupController>(parameter);
    }

    /// <summary>Deletes all downloaded assets and restarts the game.</summary>
    public static void ClearCacheAndRestart()
    {
        Asset.Terminate();
        Asset.Initialize();
        Asset.ClearCache();
        AppController.RestartApplication(cacheClear: false);
    }

    private static CommonPopupParameter DownloadError(string advice, Action? onClose) => new()
    {
        title = AssetBundleErrorTitle,
        message = "ダウンロードに失敗しました。\r\n" + advice,
        FirstButtonText = "タイトルへ",
        onPushFirstButton = () => AppController.RestartApplication(cacheClear: false),
        SecondButtonText = "再接続する",
        onPushSecondButton = onClose,
        isUnasked = true,
    };

    private static void ShowFailedJoin(string title, string reason, Action? onClose) =>
        Disconnect(() => ShowMessage(title, $"{FailedJoin}\r\n{reason}", onClose));

    private static void ShowMessage(string title, string message, Action? onPushOkBtn, string button = "OK") =>
        MessageDialogController.Create(new MessageDialogParameter(title, message)
        {
            onPushOkBtn = onPushOkBtn,
            btnText = button,
            isUnasked = true,
        });

    /// <summary>Disconnects from the room service, then runs the action whether or not that succeeded.</summary>
    private static void Disconnect(Action then)
    {
        if (NetplayManager.Instance is { } netplay)
            netplay.Disconnect(_ => then());
        else
            then();
    }
}
