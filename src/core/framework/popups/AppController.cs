namespace Orvane.Commons;

/// <summary>Base class of all popups and nearly all screens. Shows the ban popup to a banned player.</summary>
public abstract class AppController : Frameworks.Controller
{
    public static void PopupBan() => ShowRestartDialog("アカウント停止", "このアカウントは停止されています。", "タイトルへ", dontClose: true);

    public static void PopupInvalidError() => ShowRestartDialog("エラー", "データに異常があるため\nこのままプレイできません。", "タイトルへ", dontClose: true);

    public static void PopupAssetUnenabledError() =>
        ShowRestartDialog("エラー", "エラーが発生したため、\nデータの再読込みをおこないます。", "再読込み", dontClose: false);

    /// <summary>
    /// Tears the game down and starts it again. Saved data is kept; <paramref name="cacheClear"/> deletes downloaded assets.
    /// </summary>
    public static void RestartApplication(bool cacheClear) => GameHooks.Current.Restart(cacheClear);

    /// <summary>Whether this screen appears to a banned player without the ban popup.</summary>
    public virtual bool IsVisibleBanned() => false;

    public override void OnAppear()
    {
        base.OnAppear();
        if (GameHooks.Current.IsBanned && !IsVisibleBanned())
            PopupBan();
    }

    private static void ShowRestartDialog(string title, string message, string button, bool dontClose) =>
        MessageDialogController.Create(new MessageDialogParameter(title, message)
        {
            btnText = button,
            dontClose = dontClose,
            isUnasked = true,
            onPushOkBtn = () => RestartApplication(cacheClear: false),
        });
}
