using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The looks of one character: the pictures of its parts on one sheet, and the rig that moves them.</summary>
public sealed class Skin : IMortal, IDisposable
{
    private readonly Sprite _sheet;
    private readonly Sprite _half;
    private readonly SkinCell[][] _cells;
    private readonly int[][] _shown;
    private readonly List<SKImage> _smaller = [];

    /// <param name="cells">Of each part of the rig: its own picture first, if it has one, then its other cells.</param>
    /// <param name="density">Pixels of the sheet for a unit of the rig.</param>
    /// <param name="half">The sheet in half its size. Most characters never need the large one.</param>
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

    /// <summary>How much larger than its rig the character is.</summary>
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
    /// The sheet, halved as often as is said. The drawing library would choose such a size for each part anew: while a character
    /// breathes, its parts would turn sharp and soft.
    /// </summary>
    internal SKImage Sheet(int halvings)
    {
        if (halvings < 2)
            return halvings == 0 ? _sheet.Image : _half.Image;
        while (_smaller.Count < halvings - 1)
            _smaller.Add(Halve(Sheet(_smaller.Count + 1)));
        return _smaller[halvings - 2];
    }

    /// <summary>The cells of a part, in the order of the skin's file.</summary>
    internal IReadOnlyList<SkinCell> CellsOf(int part) => _cells[part];

    /// <summary>What a part shows when its motion asks for a cell of the rig; none for nothing.</summary>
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

    /// <summary>A cell that the skin lacks falls back to the part's own picture.</summary>
    private static int Find(SkinCell[] part, string cell)
    {
        if (cell == "-")
            return -1;
        var index = Array.FindIndex(part, known => known.Name == cell);
        return index >= 0 ? index : Array.FindIndex(part, known => known.Name.Length == 0);
    }
}

/// <param name="Name">Empty for the part's own picture.</param>
/// <param name="Source">On the sheet, in pixels.</param>
/// <param name="Place">On the standing character, y down.</param>
internal sealed record SkinCell(string Name, SKRect Source, SKRect Place);
