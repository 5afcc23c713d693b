using System.Diagnostics;

namespace Orvane.Bench;

/// <summary>
/// Adds up the time of a game's frames for as long as it is loading or changing screens, without the tour's own work. It also takes
/// the place of the game's transport, to time the server separately.
/// </summary>
internal sealed class OpeningTimer : IHttpTransport
{
    /// <summary>A tour can delay a reply for many seconds. The frames of such a wait are not work that the screen needs.</summary>
    private const int LongestWaitInFrames = 60;

    private readonly Game _game;
    private readonly IHttpTransport _transport;
    private readonly Stopwatch _server = new();
    private TimeSpan _frames;
    private long _frameStart;
    private int _frameCount;
    private bool _wasOpening;

    public OpeningTimer(Game game)
    {
        (_game, _transport) = (game, game.Web.Transport);
        game.Web.Transport = this;
        game.During(Phase.Input, () =>
        {
            // The "open" step starts its screen between two frames. That time counts too.
            if (_wasOpening || !IsOpening)
                _frameStart = Stopwatch.GetTimestamp();
        });
        game.During(Phase.Layout, () =>
        {
            _frames += Stopwatch.GetElapsedTime(_frameStart);
            _wasOpening = IsOpening;
        });
    }

    public bool IsConnected => _transport.IsConnected;

    private bool IsOpening => !_game.Events.IsOn || Net.Instance.IsRequesting || Asset.IsLoading;

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        _server.Start();
        var reply = _transport.Send(request, aborted);
        _server.Stop();
        return reply;
    }

    /// <summary>Returns the milliseconds so far and starts again from 0.</summary>
    public (double Game, double Server) Take()
    {
        var times = (Math.Max(0, (_frames - _server.Elapsed).TotalMilliseconds), _server.Elapsed.TotalMilliseconds);
        (_frames, _frameCount) = (TimeSpan.Zero, 0);
        _server.Reset();
        return times;
    }

    /// <summary>Call it before each frame. Discards the time so far unless a screen is on its way.</summary>
    public void Continue(bool isAppearing)
    {
        _frameStart = Stopwatch.GetTimestamp();
        if (!isAppearing && !_wasOpening || ++_frameCount > LongestWaitInFrames)
            Take();
    }
}
