using System.ComponentModel;
using System.Diagnostics;
using Orvane.Engine;
using SDL;

namespace Orvane.Desktop;

/// <summary>The device services of a desktop computer.</summary>
internal sealed class DesktopDevice(Folder data, IIncomingLinks links) : IDevice
{
    public IClipboard Clipboard { get; } = new SystemClipboard();
    public IShareService Sharing => new ClipboardShareService(Clipboard, PictureFolder);
    public IIncomingLinks IncomingLinks => links;
    public ILocalNotifications Notifications { get; } = new NotificationSchedule(data);
    public ILocationService Location { get; } = new FixedLocation();

    private string PictureFolder => Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } pictures
        ? Path.Combine(pictures, "milfio")
        : data.PathOf("pictures");

    /// <summary>Opens web and mail links in the default application. Other schemes are refused: they could launch anything.</summary>
    public bool OpenLink(Uri address)
    {
        if (address.Scheme is not ("http" or "https" or "mailto"))
            return false;
        try
        {
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    public void KeepAwake(bool isOn)
    {
        if (isOn)
            SDL3.SDL_DisableScreenSaver();
        else
            SDL3.SDL_EnableScreenSaver();
    }

    private sealed class SystemClipboard : IClipboard
    {
        public string? GetText() => SDL3.SDL_GetClipboardText() is { Length: > 0 } text ? text : null;
        public bool SetText(string text) => SDL3.SDL_SetClipboardText(text);
    }

    /// <summary>Reports the position from the client settings.</summary>
    private sealed class FixedLocation : ILocationService
    {
        public bool IsEnabled => true;
        public LocationStatus Status { get; private set; }
        public GeoPosition Position => ClientConfig.FixedPosition;

        public void Start() => Status = LocationStatus.Running;
        public void Stop() => Status = LocationStatus.Stopped;
    }
}
