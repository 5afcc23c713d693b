namespace Orvane;

/// <summary>The kinds of reminder. The value is the notification's id on the device.</summary>
public enum LocalNotificationType
{
    RecoverAp = 1,
    DailyMission = 2,
}
