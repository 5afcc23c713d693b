using Orvane.InquiryPopups;
using Orvane.Nets;

namespace Orvane;

/// <summary>The game's request queue: shows the loading overlay during requests and a popup for each kind of error.</summary>
public sealed partial class AppNet : Net
{
    private const string SomeDataMayBeLost = "\r\n\r\nタイトルへ移動した場合は、一部のデータが\r\n保存されない場合があります。";

    /// <summary>Whether the player has cancelled a request since the last successful one.</summary>
    private bool _hasCancelled;

    /// <summary>The dialog that shows the last error.</summary>
    private Tessel.Controller? _dialog;

    /// <summary>
    /// Asks again if the dialog about an error has closed unanswered, as happens when another screen replaces the one below it.
    /// Otherwise, whatever waits for the failed requests would wait for ever.
    /// </summary>
    protected override void OnFrame()
    {
        if (UnansweredError is { } error && _dialog is null or { IsLeaving: true } or { IsDestroyed: true })
            OnRaiseError(error);
    }

    protected override void OnShowLoadingDialog() =>
        LoadingPopupController.Create(GetType(), new LoadingPopupParameter { loadingType = LoadingType, isWaitingTap = IsWaitingTap });

    protected override void OnCloseLoadingDialog() => LoadingPopupController.Complete(GetType());

    /// <summary>The player's data cannot be read before the records are loaded. The title screen synchronises once they are.</summary>
    protected override void OnSynchronize()
    {
        if (Asset.IsReady)
            Synchronize();
    }

    /// <summary>A successful response means that the player is not banned, or no longer is.</summary>
    protected override void OnCompleted()
    {
        _hasCancelled = false;
        SetBanStatus(BanStatus.None);
    }

    protected override void OnRaiseError(ErrorType errorType)
    {
        switch (errorType)
        {
            case ErrorType.ConnectionError:
                PopupConnectionError();
                break;
            case ErrorType.SignatureError:
                PopupSignatureError();
                break;
            case ErrorType.FatalError:
                ShowChoice("エラー", Error.Message, ("タイトルへ", Restart), ("再接続する", () => Retry(errorType)));
                break;
            case ErrorType.ServerError:
                PopupServerError();
                break;
            case ErrorType.ForceUpdate:
                PopupForceUpdate();
                break;
            case ErrorType.Maintenance:
                PopupMaintenance();
                break;
            case ErrorType.Banned:
                // Screens show the ban popup when they appear.
                SetBanStatus(BanStatus.Full);
                break;
            case ErrorType.WrongKeys:
                PopupWrongKeys();
                break;
            case ErrorType.RetryLimitError:
                PopupRetryLimitError();
                break;
        }
    }

    private static void SetBanStatus(BanStatus status)
    {
        if (GameData.Instance.BanStatus == status)
            return;
        GameData.Instance.BanStatus = status;
        GameData.Instance.Save();
    }

    private static void Restart() => AppController.RestartApplication(cacheClear: false);

    private static void OpenStore() => AddressOpener.Open(ClientConfig.AndroidStoreUrl);

    private static void OpenTwitter() => AddressOpener.Open(ClientConfig.TwitterUrl);

    private void ShowChoice(string title, string message, (string Text, Action Action) first, (string Text, Action Action) second) =>
        Show(new CommonPopupParameter
        {
            title = title,
            message = message,
            FirstButtonText = first.Text,
            onPushFirstButton = first.Action,
            SecondButtonText = second.Text,
            onPushSecondButton = second.Action,
        });

    private void Show(CommonPopupParameter parameter) => Show<CommonPopupController>(parameter);

    private void Show(MessageDialogParameter parameter) => Show<MessageDialogController>(parameter);

    private void Show<T>(ControllerParameter parameter)
        where T : PopupController
    {
        parameter.isUnasked = true;
        PopupController.Create<T>(parameter, Remember);
    }

    private void Remember(IControllerTransitionStatus status, IController? dialog) => _dialog = dialog as Tessel.Controller;

    private void PopupConnectionError() =>
        ShowChoice(
            "通信エラー",
            PopupHelper.ConnectionErrorMessage + SomeDataMayBeLost,
            ("タイトルへ", Restart),
            ("再接続する", () => Retry(ErrorType.ConnectionError)));

    private void PopupServerError()
    {
        if (Error.Option == ErrorOption.Cancel)
        {
            Show(new MessageDialogParameter("エラー", Error.Message) { btnText = "キャンセル", onPushOkBtn = GiveUp });
            return;
        }
        // A payment that the server may have booked must not be dropped. The title finds out, and offers what was paid for.
        var canCancel = Error.HttpStatus?.StatusCode == 500 && !IsOutcomeUnknown;
        ShowChoice(
            "エラー",
            canCancel ? Error.Message : Error.Message + SomeDataMayBeLost,
            canCancel ? ("キャンセル", GiveUp) : ("タイトルへ", Restart),
            ("再接続する", () => Retry(ErrorType.ServerError)));
    }

    /// <summary>Cancels and synchronises. After a second cancel that is left to the next request, so the player can get away.</summary>
    private void GiveUp()
    {
        Cancel();
        if (!_hasCancelled)
            Request(RequestingLevel.Must);
        _hasCancelled = true;
    }

    private void PopupForceUpdate() =>
        Show(new MessageDialogParameter("アップデート", Error.Message)
        {
            btnText = "ストアへ",
            dontClose = true,
            onPushOkBtn = () =>
            {
                OpenStore();
                Restart();
            },
        });

    private void PopupMaintenance() =>
        Show(new CommonPopupParameter
        {
            title = "メンテナンス",
            message = Error.Message,
            hasThreeButton = true,
            FirstButtonText = "公式Twitter",
            onPushFirstButtonNotClose = OpenTwitter,
            SecondButtonText = "再接続する",
            onPushSecondButton = () => Retry(ErrorType.Maintenance),
            ThirdButtonText = "タイトルへ",
            onPushThirdButton = Restart,
        });

    private void PopupSignatureError() =>
        Show(new CommonPopupParameter
        {
            title = "通信エラー",
            message = "端末の認証に失敗しました。",
            FirstButtonText = "再接続する",
            FirstButtonType = ButtonType.OkIcon,
            onPushFirstButton = () => Retry(ErrorType.SignatureError),
            SecondButtonText = "リセットする",
            SecondButtonType = ButtonType.RiskIcon,
            onPushSecondButton = ConfirmReset,
        });

    /// <summary>Refusing closes this dialog and leaves the error unanswered, so its own dialog opens again.</summary>
    private void ConfirmReset() =>
        Show(new CommonPopupParameter
        {
            title = "初めからスタート",
            message = "データを削除し、\nゲームを初めから開始しますか？",
            warningMessage = "引き継ぎ設定をしていない場合、\n元のアカウントが失われます。",
            FirstButtonText = "キャンセル",
            SecondButtonText = "OK",
            SecondButtonType = ButtonType.RiskIcon,
            onPushSecondButton = LocalPlayer.StartOver,
        });

    /// <summary>The key file is chosen when the game is started, so reconnecting helps only if the server's has been put back.</summary>
    private void PopupWrongKeys() =>
        ShowChoice(
            "通信エラー",
            "鍵ファイルが、\nこのサーバーのものではありません。\n\nサーバーの keys.json をもらって、\nゲームを起動しなおしてください。",
            ("終了する", Game.Quit),
            ("再接続する", () => Retry(ErrorType.WrongKeys)));

    private void PopupRetryLimitError() =>
        ShowChoice(
            "通信エラー",
            $"{RetryLimit}回連続で通信に失敗しました。\n問い合わせをしますか？\n\nキャンセルを押すとゲームを終了します。",
            ("キャンセル", Game.Quit),
            ("問い合わせ", () =>
            {
                Show(new MessageDialogParameter("タイトルへ", "タイトルへ戻ります") { onPushOkBtn = Restart });
                // After the dialog, so that a dialog about a missing mail program opens above it.
                InquiryPopup.SendMailLocal("お問い合わせ 通信失敗", "Mail/Net");
            }
    ));
}
