using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The appearance of one character: a sprite sheet of its parts and the rig that animates them.</summary>
public sealed class Skin : IDestroyable, IDisposable
{
    private readonly Sprite _sheet;
    private readonly Sprite _half;
    private readonly SkinCell[][] _cells;
    private readonly int[][] _shown;
    private readonly List<SKImage> _smaller = [];

    /// <param name="cells">For each part of the rig: its default picture, if any, then its other cells.</param>
    /// <param name="density">Sheet pixels per rig unit.</param>
    /// <param name="half">The sheet at half size. Most characters never need the full-size one.</param>
    internal Skin(string name, Rig rig, float scale, float density, Sprite sheet, Sprite half, SkinCell[][] cells)
    {
        Density = density;
        _half = half;
        Name = name;
        Rig = rig;
        Scale = scale;
        _sheet = sheet;
        _cells = cells;
        _shown = [.. cells.Select(part => rig.Cells.Select(cell => Find(part, cell)).ToArray())];
    }

    public string Name { get; }
    public Rig Rig { get; }

    /// <summary>The character's size relative to its rig.</summary>
    public float Scale { get; }
    public bool IsDestroyed { get; private set; }

    internal float Density { get; }

    public void Dispose()
    {
        IsDestroyed = true;
        _sheet.Dispose();
        _half.Dispose();
        _smaller.ForEach(image => image.Dispose());
        _smaller.Clear();
    }

    /// <summary>
    /// The sheet halved the given number of times. Automatic mipmapping would pick a level per part, so parts would flicker
    /// between sharp and soft as the character moves.
    /// </summary>
    internal SKImage Sheet(int halvings)
    {
        if (halvings < 2)
            return SourceOf(halvings).Image;
        while (_smaller.Count < halvings - 1)
            _smaller.Add(Halve(Sheet(_smaller.Count + 1)));
        return _smaller[halvings - 2];
    }

    /// <summary>The sprite that <see cref="Sheet"/> must decode.</summary>
    internal Sprite SourceOf(int halvings) => halvings == 0 ? _sheet : _half;

    /// <summary>The cells of a part, in the order of the skin's file.</summary>
    internal IReadOnlyList<SkinCell> CellsOf(int part) => _cells[part];

    /// <summary>The cell that a part shows for a cell index of the rig, or null if it shows nothing.</summary>
    internal SkinCell? CellOf(int part, int cell) => _shown[part][cell] is >= 0 and var index ? _cells[part][index] : null;

    private static SKImage Halve(SKImage image)
    {
        using var surface = SKSurface.Create(new SKImageInfo(
            (image.Width + 1) / 2, (image.Height + 1) / 2, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale(0.5f);
        surface.Canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
        return surface.Snapshot();
    }

    /// <summary>A cell that the skin lacks falls back to the part's default picture.</summary>
    private static int Find(SkinCell[] part, string cell)
    {
        if (cell == "-")
            return -1;
        var index = Array.FindIndex(part, known => known.Name == cell);
        return index >= 0 ? index : Array.FindIndex(part, known => known.Name.Length == 0);
    }
}

/// <param name="Name">Empty for the part's default picture.</param>
/// <param name="Source">On the sheet, in pixels.</param>
/// <param name="Place">In the rest pose, y down.</param>
internal sealed record SkinCell(string Name, SKRect Source, SKRect Place);
