using Orvane.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>Renders in software, for machines without a graphics card.</summary>
internal sealed unsafe class MemorySurface : Surface
{
    private readonly SDL_Window* _window;
    private MemoryRenderer? _renderer;

    /// <summary>What the game is drawn to if the display's pixel format is one that Skia does not draw, otherwise null.</summary>
    private SDL_Surface* _copy;

    public MemorySurface(SDL_Window* window)
    {
        _window = window;
        // By default, SDL would show the pixels through OpenGL.
        if (IsDirect)
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (SDL_GetWindowSurface(window) is null)
            throw new WindowException(SDL_GetError());
    }

    /// <summary>Whether the system can show pixels without OpenGL or its like.</summary>
    public static bool IsDirect => SDL_GetCurrentVideoDriver() is "x11" or "windows";

    public override void Show(Game game)
    {
        // The window may also change after its events were handled, while SDL waits for another program's clipboard.
        if (SDL_HasEvents((uint)SDL_EventType.SDL_EVENT_WINDOW_FIRST, (uint)SDL_EventType.SDL_EVENT_WINDOW_LAST))
            Refresh();
        var surface = SDL_GetWindowSurface(_window);
        if (surface is null)
            return;
        _renderer ??= CreateRenderer(surface);
        var changes = _renderer.Draw(game);
        if (_copy is not null)
            SDL_BlitSurface(_copy, null, surface, null);
        var areas = stackalloc SDL_Rect[changes.Length];
        for (var i = 0; i < changes.Length; i++)
            areas[i] = new SDL_Rect { x = changes[i].Left, y = changes[i].Top, w = changes[i].Width, h = changes[i].Height };
        SDL_UpdateWindowSurfaceRects(_window, areas, changes.Length);
    }

    public override void Refresh()
    {
        _renderer?.Dispose();
        _renderer = null;
        SDL_DestroySurface(_copy);
        _copy = null;
    }

    public override void Dispose() => Refresh();

    private MemoryRenderer CreateRenderer(SDL_Surface* surface)
    {
        var format = FormatOf(surface);
        if (format == SKColorType.Unknown)
        {
            surface = _copy = SDL_CreateSurface(surface->w, surface->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            format = FormatOf(surface);
        }
        return new MemoryRenderer(new Screen(surface->w, surface->h), format, surface->pixels, surface->pitch);
    }

    private static SKColorType FormatOf(SDL_Surface* surface) => surface->format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        _ => SKColorType.Unknown,
    };
}
