using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>
/// Keeps the game running when the X server refuses a request. By default, its client library ends the program without a word, for
/// example when the OpenGL driver is missing or does not match the graphics card's.
/// </summary>
internal static unsafe partial class XErrors
{
    private const byte BadWindow = 3;
    private const byte BadDrawable = 9;

    /// <summary>Call after SDL has been initialised. Does nothing on other systems.</summary>
    public static void Ignore()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
            SetErrorHandler(&Handle);
    }

    /// <summary>Ends the game if another program has destroyed its window, which SDL does not report. It would go on unseen.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Handle(nint display, ErrorEvent* error)
    {
        if (error->Code is BadWindow or BadDrawable && IsOwnWindow(error->Resource))
        {
            var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
            SDL_PushEvent(&quit);
        }
        return 0;
    }

    private static bool IsOwnWindow(nuint id)
    {
        using var windows = SDL_GetWindows();
        for (var i = 0; i < windows?.Count; i++)
        {
            if (SDL_GetNumberProperty(SDL_GetWindowProperties(windows[i]), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0) == (long)id)
                return true;
        }
        return false;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, ErrorEvent*, int> handler);

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct ErrorEvent
    {
        public readonly int Type;
        public readonly nint Display;
        public readonly nuint Resource;
        public readonly nuint Serial;
        public readonly byte Code;
    }
}
