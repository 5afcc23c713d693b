using System.Text.Json;

namespace Orvane.Engine;

/// <summary>Notifications for a platform that does not display them: a list that the game polls.</summary>
public sealed class NotificationSchedule : ILocalNotifications
{
    private const string FileName = "notifications.json";

    private readonly Folder? _folder;
    private readonly List<LocalNotification> _pending = [];

    /// <param name="folder">Where the schedule is stored between runs, or null to keep it in memory.</param>
    public NotificationSchedule(Folder? folder = null)
    {
        _folder = folder;
        try
        {
            if (folder?.Read(FileName) is { } json)
                _pending.AddRange(JsonSerializer.Deserialize<LocalNotification?[]>(json)?.OfType<LocalNotification>() ?? []);
        }
        catch (Exception error) when (error is JsonException or StorageException)
        {
            // Reminders are expendable: start with an empty schedule.
        }
    }

    public bool IsEnabled { get; set; } = true;

    public IReadOnlyList<LocalNotification> Pending => _pending;

    public void SetEnabled(bool isEnabled) => IsEnabled = isEnabled;

    public void Schedule(LocalNotification notification)
    {
        if (!IsEnabled)
            return;
        _pending.RemoveAll(other => other.Id == notification.Id);
        _pending.Add(notification);
        Save();
    }

    public void Cancel(int id)
    {
        if (_pending.RemoveAll(notification => notification.Id == id) > 0)
            Save();
    }

    public LocalNotification? TakeDue(DateTime now)
    {
        foreach (var notification in _pending)
        {
            if (notification.Due > now)
                continue;
            Cancel(notification.Id);
            return notification;
        }
        return null;
    }

    private void Save()
    {
        try
        {
            _folder?.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(_pending), isReplaceable: true);
        }
        catch (StorageException)
        {
            // The schedule still works for this run.
        }
    }
}
