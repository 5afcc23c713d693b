using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The looks of one character: the pictures of its parts on one sheet, and the rig that moves them.</summary>
public sealed class Skin : IMortal, IDisposable
{
    private readonly Sprite _sheet;
    private readonly SkinCell[][] _cells;
    private readonly int[][] _shown;

    /// <param name="cells">Of each part of the rig: its own picture first, if it has one, then its other cells.</param>
    internal Skin(string name, Rig rig, float scale, Sprite sheet, SkinCell[][] cells)
    {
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

    internal SKImage Image => _sheet.Image;

    public void Dispose()
    {
        IsDestroyed = true;
        _sheet.Dispose();
    }

    /// <summary>The cells of a part, in the order of the skin's file.</summary>
    internal IReadOnlyList<SkinCell> CellsOf(int part) => _cells[part];

    /// <summary>What a part shows when its motion asks for a cell of the rig; none for nothing.</summary>
    internal SkinCell? CellOf(int part, int cell) => _shown[part][cell] is >= 0 and var index ? _cells[part][index] : null;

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
