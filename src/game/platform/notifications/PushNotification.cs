namespace Orvane;

public enum LocalNotificationType
{
    RecoverAp = 1,
    DailyMission = 2,
}

/// <summary>Keeps the scheduled reminder of each kind. The reminders are not displayed.</summary>
public sealed class PushNotification
{
    private static readonly Local<PushNotification> Shared = new(() => new PushNotification());

    private readonly Dictionary<LocalNotificationType, (string Message, DateTime Date)> _pending = [];

    public static PushNotification Instance => Shared.Value;

    public IReadOnlyDictionary<LocalNotificationType, (string Message, DateTime Date)> Pending => _pending;

    /// <summary>Schedules a reminder, replacing a pending one of the same kind.</summary>
    public void Set(LocalNotificationType type, string message, int seconds)
    {
        if (GameData.Instance.UserGameOption.notificationIsOn)
            _pending[type] = (message, ServerTime.Now.AddSeconds(seconds));
    }

    public void Cancel(LocalNotificationType type) => _pending.Remove(type);
}
