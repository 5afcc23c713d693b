using System.Globalization;

namespace Orvane;

/// <summary>Reports installs and milestones to the device's advertising service. The desktop has none, so nothing leaves it.</summary>
public sealed class AdTrackManager : SingletonGameObject<AdTrackManager>
{
    /// <summary>The values are the service's event numbers.</summary>
    public enum EventType
    {
        None = -1,
        Purchase = 8885,
        Signup = 8886,
        Tutorial = 8887,
        Rankup = 8888,
        Chapter = 8889,
    }

    public static AdTrackManager Instance => SharedInstance;

    private static IAdTracker Tracker => Game.Current.Device.AdTracker;

    /// <summary>Called at every start.</summary>
    public static void TrackInstall() => Tracker.SendConversion("default");

    public void TracEvent(EventType type) => Tracker.SendEvent((int)type, GameData.Instance.Player.Id);

    public void TracEventWithParam(EventType type, string key, int value)
    {
        Tracker.AddParameter(key, value.ToString(CultureInfo.InvariantCulture));
        TracEvent(type);
    }
}
