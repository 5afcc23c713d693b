using System.Diagnostics;
using Orvane.Engine;
using SDL;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>Sleeps between a window's frames. A window that is minimised, or idle and unattended, runs far fewer of them.</summary>
internal sealed unsafe class FramePacer
{
    /// <summary>Enough for requests to complete, for a room connection to stay open and for the physics to keep up.</summary>
    private const int DozingFrameMilliseconds = 100;
    private const double ShortestSleep = 0.002;

    private static readonly TimeSpan TimeoutWithFocus = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan TimeoutWithoutFocus = TimeSpan.FromSeconds(1);

    private long _lastInput = Stopwatch.GetTimestamp();
    private bool _hasFocus = true;

    private bool IsUnattended => Stopwatch.GetElapsedTime(_lastInput) > (_hasFocus ? TimeoutWithFocus : TimeoutWithoutFocus);

    public void StayAwake() => _lastInput = Stopwatch.GetTimestamp();

    public void Notice(SDL_EventType type)
    {
        StayAwake();
        if (type is SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST)
            _hasFocus = type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
    }

    /// <summary>Sleeps for the rest of the frame. With vertical sync there is normally no time left.</summary>
    public void Sleep(Game game, long frameStart)
    {
        var elapsed = Stopwatch.GetElapsedTime(frameStart).TotalSeconds;
        if (game.IsPaused || game.FrameRate.IsSaving && IsUnattended)
        {
            SDL_WaitEventTimeout(null, Math.Max(0, DozingFrameMilliseconds - (int)(elapsed * 1000)));
            return;
        }
        var left = 1.0 / game.FrameRate.Target - elapsed;
        if (left <= ShortestSleep)
            return;
        // The precise delay spins for its last millisecond, which an idle screen does not need.
        if (game.FrameRate.IsSaving)
            SDL_DelayNS((ulong)(left * 1e9));
        else
            SDL_DelayPrecise((ulong)(left * 1e9));
    }
}
