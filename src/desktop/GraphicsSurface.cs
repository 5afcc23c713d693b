using System.Runtime.InteropServices;
using Orvane.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>Renders on the graphics card through OpenGL.</summary>
internal sealed unsafe class GraphicsSurface : Surface
{
    /// <summary>Parts of the names of OpenGL drivers that draw in software, which takes them three times as long as Skia.</summary>
    private static readonly string[] SoftwareDrivers =
        ["llvmpipe", "softpipe", "software", "SwiftShader", "GDI Generic", "Microsoft Basic Render"];

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GRContext _graphics;
    private SKSurface? _surface;
    private Screen _screen;
    private bool? _isSynchronized;

    private GraphicsSurface(SDL_Window* window, SDL_GLContextState* context, GRContext graphics)
    {
        _window = window;
        _context = context;
        _graphics = graphics;
    }

    /// <summary>Returns null if the machine has no usable OpenGL driver.</summary>
    /// <param name="acceptsSoftware">Whether to use a driver that draws in software even if <see cref="MemorySurface"/> is faster.</param>
    public static GraphicsSurface? TryCreate(SDL_Window* window, bool acceptsSoftware)
    {
        var context = SDL_GL_CreateContext(window);
        if (context is null)
            return null;
        // SDL returns a pointer for any name, and calling the ones it returns for EGL functions crashes.
        using var functions =
            GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        var isWanted = acceptsSoftware || !MemorySurface.IsDirect || !IsSoftware();
        if (isWanted && functions is not null && GRContext.CreateGl(functions) is { } graphics)
            return new GraphicsSurface(window, context, graphics);
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override void Show(Game game)
    {
        // Under XWayland, a synchronised swap waits for up to a second while other windows cover this one.
        var hasFocus = (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        var isSynchronized = game.FrameRate.IsSynchronized && hasFocus;
        if (_isSynchronized != isSynchronized)
        {
            _isSynchronized = isSynchronized;
            SDL_GL_SetSwapInterval(isSynchronized ? 1 : 0);
        }
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        if (_surface is null || _screen != new Screen(width, height))
        {
            _screen = new Screen(width, height);
            _surface?.Dispose();
            using var target =
                new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
            _surface = SKSurface.Create(_graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new WindowException("The graphics driver could not create a surface.");
        }
        game.Drawing.Draw(_surface.Canvas, _screen);
        _graphics.Flush();
        SDL_GL_SwapWindow(_window);
    }

    private static bool IsSoftware()
    {
        const uint renderer = 0x1F01;
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var name = getString is null ? null : Marshal.PtrToStringUTF8((nint)getString(renderer));
        return name is not null && SoftwareDrivers.Any(driver => name.Contains(driver, StringComparison.OrdinalIgnoreCase));
    }

    public override void Dispose()
    {
        _surface?.Dispose();
        _graphics.Dispose();
        SDL_GL_DestroyContext(_context);
    }
}
