namespace Orvane.Engine;

/// <summary>Reminders that the device keeps until they are due.</summary>
public interface ILocalNotifications
{
    /// <summary>Whether the device allows notifications.</summary>
    bool IsEnabled { get; }

    void SetEnabled(bool isEnabled);

    /// <summary>Replaces a pending notification with the same id.</summary>
    void Schedule(LocalNotification notification);

    void Cancel(int id);

    /// <summary>Removes and returns a notification that is due and that the game must display itself, or null. Cheap to poll.</summary>
    LocalNotification? TakeDue(DateTime now);
}

/// <param name="Due">On the device's clock, <see cref="Time.Date"/>.</param>
public sealed record LocalNotification(int Id, string Title, string Message, DateTime Due);
