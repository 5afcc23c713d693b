using System.Diagnostics;
using Orvane.Engine;
using SDL;

namespace Orvane.Desktop;

/// <summary>The device services of a desktop computer.</summary>
internal sealed class DesktopDevice : IDevice
{
    /// <summary>Opens web and mail links in the default application. Other schemes are ignored: they could launch anything.</summary>
    public void OpenLink(Uri address)
    {
        if (address.Scheme is "http" or "https" or "mailto")
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
    }

    public void KeepAwake(bool isOn)
    {
        if (isOn)
            SDL3.SDL_DisableScreenSaver();
        else
            SDL3.SDL_EnableScreenSaver();
    }
}
