using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Bench;

/// <summary>An OpenGL context on a hidden window. It may be a software renderer.</summary>
internal sealed unsafe class GraphicsCard : IDisposable
{
    private readonly SDL_Window* _window;
    private readonly GRGlInterface _functions;

    public GraphicsCard()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        _window = SDL_CreateWindow("bench", 64, 64, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (_window is null || SDL_GL_CreateContext(_window) is null)
            throw new InvalidOperationException($"Cannot create an OpenGL context: {SDL_GetError()}");
        _functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        Context = GRContext.CreateGl(_functions);
    }

    public GRContext Context { get; }

    public void Dispose()
    {
        Context.Dispose();
        _functions.Dispose();
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }
}
