namespace Orvane;

/// <summary>The player whose data this device holds.</summary>
public static class LocalPlayer
{
    /// <summary>Sets the account aside, deletes all other player data on this device and restarts as a first launch.</summary>
    public static void StartOver()
    {
        Net.Instance.Cancel();
        AccountData.StartOver();
        Forget();
        AccountData.Instance.Reset();
        AppController.RestartApplication(cacheClear: false);
    }

    /// <summary>Discards the current player's data, unfinished battle, results and reminders. The account is not touched.</summary>
    public static void Forget()
    {
        GameData.Reset();
        BattleData.Instance.Remove(isClearInstance: true);
        ResultData.Instance.Remove();
        GachaResultData.Instance.Remove();
        PushNotification.Instance.CancelAll();
    }
}
