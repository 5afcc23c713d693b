using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Orvane.Desktop;

/// <summary>
/// Keeps the game running when the X server refuses a request. By default, its client library ends the program without a word, for
/// example when the OpenGL driver is missing or does not match the graphics card's.
/// </summary>
internal static unsafe partial class XErrors
{
    /// <summary>Call after SDL has been initialised. Does nothing on other systems.</summary>
    public static void Ignore()
    {
        if (SDL3.SDL_GetCurrentVideoDriver() == "x11")
            SetErrorHandler(&Handle);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Handle(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
