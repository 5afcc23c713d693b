using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Finds the parts of a window that have changed since the previous frame, by comparing a hash of what each tile shows.</summary>
internal sealed class Tiles(Screen screen)
{
    /// <summary>In pixels.</summary>
    private const int Size = 32;

    private readonly int _columns = CountIn(screen.PixelWidth);
    private readonly int _rows = CountIn(screen.PixelHeight);
    private readonly List<SKRectI> _changes = [];
    private int[] _hashes = new int[CountIn(screen.PixelWidth) * CountIn(screen.PixelHeight)];
    private int[] _previous = new int[CountIn(screen.PixelWidth) * CountIn(screen.PixelHeight)];
    private int _frame;

    public void BeginFrame(Color background)
    {
        (_hashes, _previous) = (_previous, _hashes);
        Array.Fill(_hashes, background.GetHashCode());
        _frame++;
    }

    /// <summary>Adds the next graphic in drawing order.</summary>
    /// <param name="reach">The pixels that it may change.</param>
    /// <param name="hash">A hash of its appearance and place, or null if it may change in every frame.</param>
    public void Add(Box reach, int? hash)
    {
        // Antialiasing reaches into the next pixel.
        var first = Vector2.Max(Vector2.Zero, (reach.Min - Vector2.One) / Size);
        var last = Vector2.Min(new(_columns - 1, _rows - 1), (reach.Max + Vector2.One) / Size);
        for (var row = (int)first.Y; row <= last.Y; row++)
        {
            for (var column = (int)first.X; column <= last.X; column++)
            {
                ref var tile = ref _hashes[row * _columns + column];
                tile = HashCode.Combine(tile, hash ?? _frame);
            }
        }
    }

    /// <summary>The pixels whose tiles differ from the previous frame: one rectangle for neighbouring tiles of a row.</summary>
    public List<SKRectI> FindChanges()
    {
        _changes.Clear();
        for (var row = 0; row < _rows; row++)
        {
            for (var column = 0; column < _columns; column++)
            {
                var first = column;
                while (column < _columns && HasChanged(column, row))
                    column++;
                if (column == first)
                    continue;
                var (right, bottom) = (Math.Min(column * Size, screen.PixelWidth), Math.Min((row + 1) * Size, screen.PixelHeight));
                _changes.Add(new SKRectI(first * Size, row * Size, right, bottom));
            }
        }
        return _changes;
    }

    private static int CountIn(int pixels) => (pixels + Size - 1) / Size;

    private bool HasChanged(int column, int row) => _hashes[row * _columns + column] != _previous[row * _columns + column];
}
