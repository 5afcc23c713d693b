using System.Numerics;

namespace Orvane.Engine;

/// <summary>Finds the parts of a window that have changed since the previous frame, by comparing a hash of what each tile shows.</summary>
internal sealed class Tiles(Screen screen)
{
    /// <summary>In pixels.</summary>
    public const int Size = 32;

    private int[] _hashes = new int[CountIn(screen.PixelWidth) * CountIn(screen.PixelHeight)];
    private int[] _previous = new int[CountIn(screen.PixelWidth) * CountIn(screen.PixelHeight)];
    private int _frame;

    public int Columns { get; } = CountIn(screen.PixelWidth);
    public int Rows { get; } = CountIn(screen.PixelHeight);

    public bool HasChanged(int column, int row) => _hashes[row * Columns + column] != _previous[row * Columns + column];

    public void BeginFrame(Color background)
    {
        (_hashes, _previous) = (_previous, _hashes);
        Array.Fill(_hashes, background.GetHashCode());
        _frame++;
    }

    /// <summary>Adds the next graphic in drawing order.</summary>
    /// <param name="bounds">The pixels that it may cover, or null for all.</param>
    /// <param name="hash">A hash of its appearance and place, or null if it may change in every frame.</param>
    public void Add(Box? bounds, int? hash)
    {
        var (first, last) = (Vector2.Zero, new Vector2(Columns - 1, Rows - 1));
        if (bounds is { } box)
        {
            // Antialiasing reaches into the next pixel.
            first = Vector2.Max(first, (box.Min - Vector2.One) / Size);
            last = Vector2.Min(last, (box.Max + Vector2.One) / Size);
        }
        for (var row = (int)first.Y; row <= last.Y; row++)
        {
            for (var column = (int)first.X; column <= last.X; column++)
            {
                ref var tile = ref _hashes[row * Columns + column];
                tile = HashCode.Combine(tile, hash ?? _frame);
            }
        }
    }

    private static int CountIn(int pixels) => (pixels + Size - 1) / Size;
}
