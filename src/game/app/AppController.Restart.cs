namespace Orvane.Commons;

public abstract partial class AppController
{
    private static bool IsBanned => GameData.Exists && GameData.Instance.BanStatus != BanStatus.None;

    public static void PopupBan() => ShowRestartDialog("アカウント停止", "このアカウントは停止されています。", "タイトルへ", dontClose: true);

    public static void PopupInvalidError() => ShowRestartDialog("エラー", "データに異常があるため\nこのままプレイできません。", "タイトルへ", dontClose: true);

    public static void PopupAssetUnenabledError() =>
        ShowRestartDialog("エラー", "エラーが発生したため、\nデータの再読込みをおこないます。", "再読込み", dontClose: false);

    /// <summary>
    /// Tears the game down and starts it again. Saved data is kept; <paramref name="cacheClear"/> deletes downloaded assets.
    /// </summary>
    public static void RestartApplication(bool cacheClear)
    {
        ScenarioPlayer.Stop();
        MusicManager.Stop();
        SoundFXManager.Stop();
        SoundCVManager.Stop();
        NetplayManager.Instance?.Abort();
        FlipbookReference.ClearMainCharacterCache();
        Asset.Terminate();
        if (cacheClear)
            Asset.ClearCache();
        SoundFXHelper.ClearCache();
        SoundCVHelper.ClearCache();
        GlobalAssets.Clear();
        HomeBanner.Clear();
        KillCountEvent.Clear();
        TimeCampaignHelper.Clear();
        AdventScheduleHelper.Clear();
        MenuController.Clear();
        PrefabControllerActivator.SharedInstance.Terminate();
        // A paused battle leaves the time scale at 0, which would stall the splash screen.
        Game.Current.Time.Scale = 1;
        Game.Current.Scene.Reload();
    }

    /// <summary>Sets the account aside, deletes all other player data on this device and restarts as a first launch.</summary>
    public static void RestartAsNewPlayer()
    {
        Net.Instance.Cancel();
        AccountData.StartOver();
        ForgetPlayer();
        AccountData.Instance.Reset();
        RestartApplication(cacheClear: false);
    }

    /// <summary>Discards the current player's data, unfinished battle, results and reminders. The account is not touched.</summary>
    public static void ForgetPlayer()
    {
        GameData.Reset();
        BattleData.Instance.Remove(isClearInstance: true);
        ResultData.Instance.Remove();
        GachaResultData.Instance.Remove();
        PushNotification.Instance.CancelAll();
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
