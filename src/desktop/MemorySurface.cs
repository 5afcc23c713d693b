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
    private (Screen Screen, nint Pixels) _target;

    public MemorySurface(SDL_Window* window)
    {
        _window = window;
        // By default, SDL would show the pixels through OpenGL.
        if (IsDirect)
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (SDL_GetWindowSurface(window) is null)
            throw new InvalidOperationException(SDL_GetError());
    }

    /// <summary>Whether the system can show pixels without OpenGL or its like.</summary>
    public static bool IsDirect => SDL_GetCurrentVideoDriver() is "x11" or "windows";

    public override void Show(Game game)
    {
        // Resizing the window replaces its surface.
        var surface = SDL_GetWindowSurface(_window);
        if (surface is null)
            return;
        var target = (new Screen(surface->w, surface->h), surface->pixels);
        if (_renderer is null || _target != target)
        {
            _target = target;
            _renderer?.Dispose();
            _renderer = new MemoryRenderer(_target.Screen, FormatOf(surface), surface->pixels, surface->pitch);
        }
        _renderer.Draw(game);
        SDL_UpdateWindowSurface(_window);
    }

    public override void Dispose() => _renderer?.Dispose();

    private static SKColorType FormatOf(SDL_Surface* surface) => surface->format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
        var other => throw new InvalidOperationException($"The display's pixel format {other} is not supported."),
    };
}
