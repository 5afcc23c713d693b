using SkiaSharp;

namespace Orvane.Bench;

/// <summary>A render target for a game, plus a recording of its current frame that can be replayed without the game.</summary>
internal sealed class RenderTarget : IDisposable
{
    private readonly SKSurface _surface;
    private readonly SKNoDrawCanvas _nowhere = new(Screen.Width, Screen.Height);
    private readonly GraphicsCard? _card;
    private readonly Game _game;
    private readonly SKPicture _recording;

    /// <param name="card">The GPU context, or null to render in software.</param>
    public RenderTarget(Game game, GraphicsCard? card)
    {
        _game = game;
        _card = card;
        var size = new SKImageInfo(Screen.Width, Screen.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        _surface = card is null ? SKSurface.Create(size) : SKSurface.Create(card.Context, budgeted: false, size);
        using var recorder = new SKPictureRecorder();
        game.Drawing.Draw(recorder.BeginRecording(new SKRect(0, 0, Screen.Width, Screen.Height)), new Screen(Screen.Width, Screen.Height));
        _recording = recorder.EndRecording();
    }

    public void Draw()
    {
        _game.Drawing.Draw(_surface.Canvas, new Screen(Screen.Width, Screen.Height));
        _card?.Context.Flush(submit: true, synchronous: true);
    }

    /// <summary>Draws to a canvas that ignores the calls, which leaves only the game's own work.</summary>
    public void IssueCalls() => _game.Drawing.Draw(_nowhere, new Screen(Screen.Width, Screen.Height));

    public void Replay()
    {
        _surface.Canvas.ResetMatrix();
        _surface.Canvas.DrawPicture(_recording);
        _card?.Context.Flush(submit: true, synchronous: true);
    }

    public void Dispose()
    {
        _recording.Dispose();
        _nowhere.Dispose();
        _surface.Dispose();
    }
}
