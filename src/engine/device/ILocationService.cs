namespace Orvane.Engine;

/// <summary>The device's position. Start the service, poll <see cref="Status"/>, read the position and stop it.</summary>
public interface ILocationService
{
    /// <summary>Whether the player allows the use of the position.</summary>
    bool IsEnabled { get; }
    LocationStatus Status { get; }

    /// <summary>Valid while the status is <see cref="LocationStatus.Running"/>. Never log it.</summary>
    GeoPosition Position { get; }

    void Start();
    void Stop();
}

public enum LocationStatus
{
    Stopped,
    Initializing,
    Running,
    Failed,
}

/// <summary>A position in degrees.</summary>
public readonly record struct GeoPosition(float Latitude, float Longitude);
