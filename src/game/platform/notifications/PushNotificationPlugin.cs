namespace Orvane;

/// <summary>The bridge to the device's local notifications.</summary>
public static class PushNotificationPlugin
{
    /// <summary>Whether the device lets the game post notifications.</summary>
    public static bool IsEnabled => Notifications.IsEnabled;

    private static ILocalNotifications Notifications => Game.Current.Device.Notifications;

    /// <summary>A reminder whose time has passed is not scheduled.</summary>
    public static void SetLocalNotification(int id, string title, string message, int delaySeconds)
    {
        if (!IsEnabled || delaySeconds <= 0)
            return;
        Game.Current.Log.Info($"SetLocalPush id:{id}, title:{title}, message:{message}, delay:{delaySeconds}");
        // Not added to the local time, which is an hour off when the clocks change in between.
        var due = Game.Current.Time.Date.ToUniversalTime().AddSeconds(delaySeconds).ToLocalTime();
        Notifications.Schedule(new LocalNotification(id, title, message, due));
    }

    public static void CancelNotification(int id)
    {
        Game.Current.Log.Info($"CancelLocalPush id:{id}");
        Notifications.Cancel(id);
    }

    public static void Enable(bool on) => Notifications.SetEnabled(on);
}
