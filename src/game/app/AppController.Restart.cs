namespace Orvane.Commons;

public abstract partial class AppController
{
    private static bool IsBanned => GameData.Exists && GameData.Instance.BanStatus != BanStatus.None;

    public static void PopupBan() => Fatal("アカウント停止", "このアカウントは停止されています。", "タイトルへ", dontClose: true);

    public static void PopupInvalidError() => Fatal("エラー", "データに異常があるため\nこのままプレイできません。", "タイトルへ", dontClose: true);

    public static void PopupAssetUnenabledError() =>
        Fatal("エラー", "エラーが発生したため、\nデータの再読込みをおこないます。", "再読込み", dontClose: false);

    /// <summary>Takes the whole game down and starts it again. What is saved stays; the downloaded assets go when asked for.</summary>
    public static void RestartApplication(bool cacheClear)
    {
        MusicManager.Stop();
        SoundFXManager.Stop();
        SoundCVManager.Stop();
        NetplayManager.Instance?.Disconnect();
        FlipbookReference.ClearMainCharacterCache();
        Asset.Terminate();
        if (cacheClear)
            Asset.ClearCache();
        SoundFXHelper.ClearCache();
        SoundCVHelper.ClearCache();
        GlobalAssets.Clear();
        HomeBanner.Clear();
        MenuController.Clear();
        PrefabControllerActivator.SharedInstance.Terminate();
        // A battle that was paused would hold up the splash.
        Game.Current.Time.Scale = 1;
        Game.Current.Scene.Reload();
    }

    /// <summary>Forgets everything about the player on this device, for good, and starts again as if for the first time.</summary>
    public static void RestartAsNewPlayer()
    {
        Net.Instance.Cancel();
        Game.Current.Preferences.DeleteAll();
        GameData.Reset();
        BattleData.Instance.Remove(isClearInstance: true);
        ResultData.Instance.Remove();
        GachaResultData.Instance.Remove();
        AccountData.Instance.Reset();
        RestartApplication(cacheClear: false);
    }

    private static void Fatal(string title, string message, string button, bool dontClose) =>
        MessageDialogController.Create(new MessageDialogParameter(title, message)
        {
            btnText = button,
            dontClose = dontClose,
            onPushOkBtn = () => RestartApplication(cacheClear: false),
        });
}
