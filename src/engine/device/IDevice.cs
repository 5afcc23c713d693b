namespace Orvane.Engine;

/// <summary>Platform services other than window and audio. A host implements what it supports; the defaults do nothing.</summary>
public interface IDevice
{
    string GraphicsDeviceName => "";
    string GraphicsDeviceVendor => "";

    IClipboard Clipboard => UnavailableServices.Instance;
    IScreenCapture ScreenCapture => FileScreenCapture.Instance;
    IShareService Sharing => UnavailableServices.Instance;
    IIncomingLinks IncomingLinks => UnavailableServices.Instance;
    ILocalNotifications Notifications => UnavailableServices.Instance;
    ILocationService Location => UnavailableServices.Instance;
    IRemotePush RemotePush => UnavailableServices.Instance;
    IGamesService GamesService => UnavailableServices.Instance;
    ILiveStreaming Streaming => UnavailableServices.Instance;
    IAdTracker AdTracker => UnavailableServices.Instance;

    /// <summary>Opens a web page or a new mail. Call it only in response to a press. Returns false if no program opens it.</summary>
    bool OpenLink(Uri address) => false;

    /// <summary>Turns suppression of the screen saver on or off.</summary>
    void KeepAwake(bool isOn) { }

    void Vibrate(long milliseconds) { }

    /// <summary>Sets how the window shares the screen with a status bar, on a device that has one.</summary>
    void SetSystemUiVisibility(int flags) { }

    /// <summary>Replaces the window's layout flags, on a device that has a status bar.</summary>
    void SetWindowFlags(int flags) { }
}

internal sealed class NoDevice : IDevice;
