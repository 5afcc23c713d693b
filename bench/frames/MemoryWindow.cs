using SkiaSharp;

namespace Orvane.Bench;

/// <summary>Runs a game as a window without a graphics card does, and measures whole frames: the game's step and the drawing.</summary>
internal static class MemoryWindow
{
    private const int WarmUp = 60;
    private const int Frames = 600;

    /// <param name="step">Runs the game for a frame.</param>
    /// <param name="prepare">What the benchmark does before each frame. Its time does not count.</param>
    public static (double Median, double Slowest) Measure(Game game, Action step, Action prepare)
    {
        using var pixels = new SKBitmap(Screen.Width, Screen.Height);
        using var renderer =
            new MemoryRenderer(new Screen(Screen.Width, Screen.Height), pixels.ColorType, pixels.GetPixels(), pixels.RowBytes);
        var times = new double[Frames];
        for (var i = -WarmUp; i < Frames; i++)
        {
            prepare();
            var time = Benchmark.Time(() =>
            {
                step();
                renderer.Draw(game);
            });
            if (i >= 0)
                times[i] = time;
        }
        Array.Sort(times);
        return (times[Frames / 2], times[^1]);
    }
}
