namespace Orvane.Engine;

/// <summary>What the machine can do for the game beyond a window and sound. A host offers what it has; the rest does nothing.</summary>
public interface IDevice
{
    string GraphicsDeviceName => "";
    string GraphicsDeviceVendor => "";

    /// <summary>Shows a page, or begins a mail. Call it on the player's press only.</summary>
    void OpenLink(Uri address) { }

    /// <summary>Keeps the screen from going dark while nobody touches it, or leaves that to the system again.</summary>
    void KeepAwake(bool isOn) { }

    void Vibrate(long milliseconds) { }
}

internal sealed class NoDevice : IDevice;
