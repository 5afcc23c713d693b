using System.Diagnostics;
using Orvane.Engine;
using SDL;

namespace Orvane.Desktop;

/// <summary>What a desktop does for a player.</summary>
internal sealed class DesktopDevice : IDevice
{
    /// <summary>The system knows who shows pages and writes mails. Links of other kinds could start anything.</summary>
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
