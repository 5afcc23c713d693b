using Orvane.Desktop;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Bench;

/// <summary>The tours in the "sessions" folder.</summary>
internal static class Session
{
    /// <summary>Drawing decodes the pictures and finds those that were unloaded too early. Twice a second sees every screen.</summary>
    private const int FramesPerDrawing = 30;

    public static Tour Open(string name, string pictures) =>
        new(Path.Combine(AppContext.BaseDirectory, "sessions", name + ".tour"), new() { Tours = [], Pictures = pictures });

    /// <summary>Plays the tour and draws it, onto a canvas that discards the pixels. Yields once per frame.</summary>
    public static IEnumerable<Game> PlayAndDraw(this Tour tour)
    {
        using var canvas = new SKNoDrawCanvas(Screen.Width, Screen.Height);
        foreach (var game in tour.Play())
        {
            if (game.Time.Frame % FramesPerDrawing == 0)
                game.Drawing.Draw(canvas, new Screen(Screen.Width, Screen.Height));
            yield return game;
        }
    }
}
