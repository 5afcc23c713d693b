using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Draws frames into memory without a graphics card: only what has changed since the previous frame and, if the game runs at its
/// full frame rate, on several threads. On an idle screen, a few characters move in front of a still backdrop.
/// </summary>
public sealed class MemoryRenderer : IDisposable
{
    /// <summary>How many strips of the window are drawn in parallel. More than there are threads, because some take longer.</summary>
    private const int StripCount = 20;

    /// <summary>
    /// Hands out one strip at a time. If a thread took several neighbours, the one with the busiest part of a battle would finish last.
    /// </summary>
    private static readonly Partitioner<int> Strips =
        Partitioner.Create(Enumerable.Range(0, StripCount), EnumerablePartitionerOptions.NoBuffering);

    private readonly Screen _screen;
    private readonly Tiles _tiles;
    private readonly SKPictureRecorder _recorder = new();

    /// <summary>One for each strip, because a surface serves one thread. All cover the whole window, so that they round alike.</summary>
    private readonly SKSurface[] _surfaces;

    /// <param name="pixels">The pixels to draw to. They must be kept from one frame to the next.</param>
    public MemoryRenderer(Screen screen, SKColorType format, nint pixels, int bytesPerRow)
    {
        _screen = screen;
        _tiles = new Tiles(screen);
        var info = new SKImageInfo(screen.PixelWidth, screen.PixelHeight, format, SKAlphaType.Premul);
        _surfaces = [.. Enumerable.Range(0, StripCount).Select(_ => SKSurface.Create(info, pixels, bytesPerRow))];
    }

    /// <summary>Draws a frame and returns the parts that have changed, in pixels, until the next call.</summary>
    public ReadOnlySpan<SKRectI> Draw(Game game)
    {
        var window = SKRect.Create(_screen.PixelWidth, _screen.PixelHeight);
        game.Drawing.Draw(_recorder.BeginRecording(window, useRTree: true), _screen, _tiles);
        using var frame = _recorder.EndRecording();
        var changes = _tiles.FindChanges();
        if (changes.Count == 0)
            return [];
        using var changed = new SKRegion();
        changed.SetRects([.. changes]);
        if (game.FrameRate.IsSaving)
        {
            // Waking other threads would cost more energy than it saves time.
            DrawStrip(_surfaces[0].Canvas, window, changed, frame);
        }
        else
        {
            var height = (_screen.PixelHeight + StripCount - 1) / StripCount;
            Parallel.ForEach(Strips, strip => DrawStrip(
                _surfaces[strip].Canvas, SKRect.Create(0, strip * height, _screen.PixelWidth, height), changed, frame));
        }
        return CollectionsMarshal.AsSpan(changes);
    }

    public void Dispose()
    {
        _recorder.Dispose();
        Array.ForEach(_surfaces, surface => surface.Dispose());
    }

    private static void DrawStrip(SKCanvas canvas, SKRect strip, SKRegion changed, SKPicture frame)
    {
        canvas.Save();
        canvas.ClipRect(strip);
        canvas.ClipRegion(changed);
        canvas.DrawPicture(frame);
        canvas.Restore();
    }
}
