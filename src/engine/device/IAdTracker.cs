namespace Orvane.Engine;

/// <summary>Reports installs and milestones to an advertising service.</summary>
public interface IAdTracker
{
    void SendConversion(string name);

    /// <summary>Adds a parameter to the next event.</summary>
    void AddParameter(string key, string value);

    void SendEvent(int number, string userId);
}
