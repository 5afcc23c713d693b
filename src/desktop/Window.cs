using System.Diagnostics;
using System.Runtime.InteropServices;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>The game in a window: portrait, resizable, as large as the display allows.</summary>
internal sealed unsafe class Window : IDisposable
{
    private const string Title = "ミルフィオ";

    private readonly SDL_Window* _window;
    private readonly Surface _surface;
    private readonly FramePacer _pacer = new();
    private SoundDevice? _sound;

    private Window(Renderer? renderer)
    {
        SDL_Rect usable;
        var display = SDL_GetPrimaryDisplay();
        var (width, height) = FirstSize(SDL_GetDisplayContentScale(display), SDL_GetDisplayUsableBounds(display, &usable) ? usable.h : null);

        if (renderer != Renderer.Memory)
        {
            // Hidden, because it may turn out that drawing in memory is faster.
            const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
                | SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
            _window = SDL_CreateWindow(Title, width, height, flags);
            if (_window is not null && GraphicsSurface.TryCreate(_window, acceptsSoftware: renderer == Renderer.OpenGL) is { } graphics)
            {
                _surface = graphics;
                SDL_ShowWindow(_window);
                return;
            }
            if (_window is not null)
                SDL_DestroyWindow(_window);
            if (renderer == Renderer.OpenGL)
                throw new WindowException("This system has no usable OpenGL driver.");
        }
        _window = SDL_CreateWindow(Title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        if (_window is null)
            throw new WindowException(SDL_GetError());
        _surface = new MemorySurface(_window);
    }

    /// <summary>Wayland does not tell that a window is minimised, only that it cannot be seen.</summary>
    private bool IsHidden => (SDL_GetWindowFlags(_window)
        & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    /// <summary>Runs the game until the window is closed. Returns the exit code.</summary>
    public static int Play(GameHost host, Renderer? renderer = null) => Open(renderer, window => window.Run(host));

    /// <summary>Shows the frames of a tour at the game's frame rate. Returns 0 unless the window could not be opened.</summary>
    public static int Watch(IEnumerable<Game> frames, Renderer? renderer) => Open(renderer, window => window.Show(frames));

    /// <summary>The size at which the window opens.</summary>
    /// <param name="scale">By how much the display enlarges what it shows, or 0 if that is unknown.</param>
    /// <param name="usableHeight">How much of the display's height windows can use, or null if that is unknown.</param>
    internal static (int Width, int Height) FirstSize(float scale, int? usableHeight)
    {
        var height = (int)(Screen.Height * (scale > 0 ? scale : 1));
        if (usableHeight is { } usable)
            height = Math.Min(height, (int)(usable * 0.92));
        return ((int)MathF.Round(height * Screen.Width / (float)Screen.Height), height);
    }

    private static int Open(Renderer? renderer, Action<Window> use)
    {
        // Text fields draw what is being composed. The input method draws the candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // By default, the click that brings the player back from another window would only activate this one.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            Console.Error.WriteLine($"Cannot open a window, there is no display: {SDL_GetError()}");
            Console.Error.WriteLine("Tours run without a display: --tour FILE");
            return 1;
        }
        XErrors.Ignore();
        try
        {
            using var window = new Window(renderer);
            SDL_SetWindowMinimumSize(window._window, Screen.Width / 4, Screen.Height / 4);
            WindowIcon.Set(window._window);
            // SDL disables the screen saver by default.
            SDL_EnableScreenSaver();
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, RequestQuit);
            using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, RequestQuit);
            use(window);
            return 0;
        }
        catch (WindowException error)
        {
            Console.Error.WriteLine($"The window can't be opened: {error.Message}");
            StartupError.Show("ウィンドウを開けません。", error.Message);
            return 1;
        }
        finally
        {
            SDL_Quit();
        }
    }

    public void Dispose()
    {
        _surface.Dispose();
        SDL_DestroyWindow(_window);
    }

    private void Run(GameHost host)
    {
        using var sound = _sound = new SoundDevice();
        host.Mixer = sound.Mixer;
        host.Logged += (level, message) => Console.Error.WriteLine($"{level}: {message}");
        host.Start(TimeProvider.System.GetLocalNow().DateTime, seed: Environment.TickCount);

        var input = new WindowInput(_window);
        var clock = new FrameClock(TimeProvider.System);
        while (HandleEvents(host.Game, input) && !host.Game.IsOver)
        {
            var now = Stopwatch.GetTimestamp();
            sound.Update();
            host.Mixer = sound.Mixer;
            clock.Step(host.Game);
            input.FollowFocus(host.Game);
            if (!host.Game.IsPaused)
                _surface.Show(host.Game);
            _pacer.Sleep(host.Game, now);
        }
    }

    /// <summary>Tours run silently: they decode on the game thread and would stall at each new piece of music.</summary>
    private void Show(IEnumerable<Game> frames)
    {
        var start = Stopwatch.GetTimestamp();
        var input = new WindowInput(_window);
        foreach (var game in frames.TakeWhile(game => HandleEvents(game, input)))
        {
            _surface.Show(game);
            _pacer.StayAwake();
            _pacer.Sleep(game, start);
            start = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>Treats a signal like closing the window, so that the hosted server writes its final backup.</summary>
    private static void RequestQuit(PosixSignalContext signal)
    {
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        // A second signal, while the first is still unhandled, ends a game that hangs.
        signal.Cancel = !SDL_HasEvent(SDL_EventType.SDL_EVENT_QUIT) && SDL_PushEvent(&quit);
    }

    private bool HandleEvents(Game game, WindowInput input)
    {
        SDL_Event sdlEvent;
        while (SDL_PollEvent(&sdlEvent))
        {
            if (sdlEvent.Type == SDL_EventType.SDL_EVENT_QUIT)
                return false;
            if (sdlEvent.Type is >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST)
            {
                _surface.Refresh();
                game.IsPaused = IsHidden;
            }
            _pacer.Notice(sdlEvent.Type);
            _sound?.Handle(sdlEvent.Type);
            input.Handle(sdlEvent, game);
        }
        input.EndFrame(game);
        return true;
    }
}
