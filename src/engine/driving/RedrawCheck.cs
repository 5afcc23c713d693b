using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Finds graphics that a window without a graphics card would show as they were, because they have changed without reporting it (see
/// <see cref="Graphic.Appearance"/>). It draws the game like such a window, and compares the result with a whole drawing.
/// </summary>
public sealed class RedrawCheck : IDisposable
{
    /// <summary>The two drawings round differently at slanted edges: many values by a little, and a few by more than this.</summary>
    private const int Tolerance = 32;
    private const int MostRounded = 20;

    private static readonly Screen Size = new(Screen.Width, Screen.Height);

    private readonly SKBitmap _redrawn = new(Screen.Width, Screen.Height);
    private readonly SKBitmap _whole = new(Screen.Width, Screen.Height);
    private readonly SKCanvas _canvas;
    private readonly MemoryRenderer _renderer;

    public RedrawCheck()
    {
        _canvas = new SKCanvas(_whole);
        _renderer = new MemoryRenderer(Size, _redrawn.ColorType, _redrawn.GetPixels(), _redrawn.RowBytes);
    }

    /// <summary>Draws what has changed since the last call. Returns an outdated point and the graphics there, or null.</summary>
    public string? Run(Game game)
    {
        _renderer.Draw(game);
        game.Drawing.Draw(_canvas, Size);
        if (FindDifference() is not { } pixel)
            return null;
        var point = Size.ToPoint(pixel);
        var graphics = game.Drawing.Visible()
            .Where(shown => shown.Graphic.Bounds?.Transform(shown.ToScreen).Contains(point) ?? true)
            .Select(shown => shown.Graphic.ToString());
        return $"{point}: {string.Join(", ", graphics)}";
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _canvas.Dispose();
        _redrawn.Dispose();
        _whole.Dispose();
    }

    private Vector2? FindDifference()
    {
        var redrawn = _redrawn.GetPixelSpan();
        var whole = _whole.GetPixelSpan();
        var row = _whole.RowBytes;
        var count = 0;
        for (var start = 0; start < whole.Length; start += row)
        {
            if (redrawn.Slice(start, row).SequenceEqual(whole.Slice(start, row)))
                continue;
            for (var i = start; i < start + row; i++)
            {
                if (Math.Abs(redrawn[i] - whole[i]) > Tolerance && ++count > MostRounded)
                    return new Vector2((i - start) / _whole.BytesPerPixel, start / row);
            }
        }
        return null;
    }
}
