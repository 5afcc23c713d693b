namespace Orvane;

/// <summary>
/// Keeps one pending reminder of each kind, and tells the push backend whether notifications are wanted. On a device that does not
/// display reminders itself, one that falls due while the game runs appears in the ticker.
/// </summary>
public sealed class PushNotification : SingletonGameObject<PushNotification>
{
    private const string InstallationExists = "E409001";

    private readonly Dictionary<LocalNotificationType, Entry> _entries = [];
    private bool _initialized;

    public static PushNotification Instance => SharedInstance;

    /// <summary>Subscribes to the backend, once. Reminders that fell due while the game was closed are dropped.</summary>
    public void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        var log = Game.Log;
        Game.Device.RemotePush.Subscribe(
            error => log.Info(error is null ? "OnRegistrationSucceeded" : $"OnRegistrationFailed:{error}"),
            () => log.Info("OnNotificationReceived"));
        while (Game.Device.Notifications.TakeDue(Time.Date) is not null)
        {
        }
    }

    /// <summary>Schedules a reminder, replacing a pending one of the same kind. Does nothing if notifications are switched off.</summary>
    public void Set(LocalNotificationType type, string message, int delaySeconds, string? title = null)
    {
        if (!GameData.Instance.UserGameOption.notificationIsOn)
            return;
        title = string.IsNullOrEmpty(title) ? GameText.Instance.pushTitle : title;
        Schedule(type, _entries[type] = new Entry(message, ServerTime.In(delaySeconds), title));
    }

    public void Cancel(LocalNotificationType type)
    {
        PushNotificationPlugin.CancelNotification((int)type);
        _entries.Remove(type);
    }

    public void CancelAll()
    {
        Clear();
        _entries.Clear();
    }

    /// <summary>Withdraws the reminders from the device but remembers them for <see cref="Enable"/>.</summary>
    public void Clear()
    {
        foreach (var type in Enum.GetValues<LocalNotificationType>())
            PushNotificationPlugin.CancelNotification((int)type);
    }

    public void Enable()
    {
        foreach (var (type, entry) in _entries)
            Schedule(type, entry);
        SaveInstallation(isReceivable: true);
    }

    public void Disable()
    {
        Clear();
        SaveInstallation(isReceivable: false);
    }

    protected override void OnCreated() => Initialize();

    protected override void OnFrame()
    {
        if (Game.Device.Notifications.TakeDue(Time.Date) is { } due)
            InfoQueue.SharedInstance.Text.Enqueue(due.Message);
    }

    private static void Schedule(LocalNotificationType type, Entry entry) =>
        PushNotificationPlugin.SetLocalNotification((int)type, entry.title, entry.message, entry.Delay);

    private void SaveInstallation(bool isReceivable)
    {
        var backend = Game.Device.RemotePush;
        backend.CreateInstallation(isReceivable, error =>
        {
            if (error == InstallationExists)
                backend.UpdateInstallation(isReceivable);
        });
    }

    /// <param name="willNotifyTime">On the server's clock.</param>
    private sealed record Entry(string message, DateTime willNotifyTime, string title)
    {
        /// <summary>Whole seconds from now; zero or less once the time has passed.</summary>
        public int Delay => (int)-ServerTime.Since(willNotifyTime).TotalSeconds;
    }
}
