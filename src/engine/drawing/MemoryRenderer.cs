using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Draws frames into memory without a graphics card: in parallel, and only what has changed since the previous frame. On an idle
/// screen, that is a few characters in front of a still backdrop.
/// </summary>
public sealed class MemoryRenderer : IDisposable
{
    private readonly Screen _screen;
    private readonly Tiles _tiles;
    private readonly SKPictureRecorder _recorder = new();

    /// <summary>For each row of tiles, a surface on the whole window, so that all of them round alike.</summary>
    private readonly SKSurface[] _rows;

    /// <param name="pixels">The window's pixels. They must keep the previous frame.</param>
    public MemoryRenderer(Screen screen, SKColorType format, nint pixels, int bytesPerRow)
    {
        _screen = screen;
        _tiles = new Tiles(screen);
        var info = new SKImageInfo(screen.PixelWidth, screen.PixelHeight, format, SKAlphaType.Premul);
        _rows = [.. Enumerable.Range(0, _tiles.Rows).Select(_ => SKSurface.Create(info, pixels, bytesPerRow))];
    }

    public void Draw(Game game)
    {
        var canvas = _recorder.BeginRecording(SKRect.Create(_screen.PixelWidth, _screen.PixelHeight), useRTree: true);
        game.Drawing.Draw(canvas, _screen, _tiles);
        using var frame = _recorder.EndRecording();
        if (!game.FrameRate.IsSaving)
        {
            Parallel.For(0, _rows.Length, row => DrawRow(row, frame));
            return;
        }
        // An idle screen changes so little that waking other threads would cost more than the drawing.
        for (var row = 0; row < _rows.Length; row++)
            DrawRow(row, frame);
    }

    public void Dispose()
    {
        _recorder.Dispose();
        Array.ForEach(_rows, row => row.Dispose());
    }

    private void DrawRow(int row, SKPicture frame)
    {
        var canvas = _rows[row].Canvas;
        for (var column = 0; column < _tiles.Columns; column++)
        {
            var first = column;
            while (column < _tiles.Columns && _tiles.HasChanged(column, row))
                column++;
            if (column == first)
                continue;
            canvas.Save();
            canvas.ClipRect(SKRect.Create(first * Tiles.Size, row * Tiles.Size, (column - first) * Tiles.Size, Tiles.Size));
            canvas.DrawPicture(frame);
            canvas.Restore();
        }
    }
}
