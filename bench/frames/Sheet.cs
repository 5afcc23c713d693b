using SkiaSharp;

namespace Orvane.Bench;

/// <summary>What a game is drawn on, and a recording of its present picture that needs no game any more.</summary>
internal sealed class Sheet : IDisposable
{
    private readonly SKSurface _surface = SKSurface.Create(
        new SKImageInfo(Screen.Width, Screen.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    private readonly Game _game;
    private readonly SKPicture _recording;

    public Sheet(Game game)
    {
        _game = game;
        using var recorder = new SKPictureRecorder();
        game.Drawing.Draw(recorder.BeginRecording(new SKRect(0, 0, Screen.Width, Screen.Height)), new Screen(Screen.Width, Screen.Height));
        _recording = recorder.EndRecording();
    }

    public void Draw() => _game.Drawing.Draw(_surface.Canvas, new Screen(Screen.Width, Screen.Height));

    public void Replay()
    {
        _surface.Canvas.ResetMatrix();
        _surface.Canvas.DrawPicture(_recording);
    }

    public void Dispose()
    {
        _recording.Dispose();
        _surface.Dispose();
    }
}
