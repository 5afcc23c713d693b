using System.Numerics;

namespace Orvane.Engine;

/// <summary>Arranges its children in rows of equal cells and resizes each to the cell.</summary>
[Element("Grid")]
public sealed class GridLayout : LayoutGroup
{
    private Vector2 _cell = new(100);
    private Vector2 _spacing;
    private int _columns;

    public Vector2 Cell
    {
        get => _cell;
        set => Change(ref _cell, value);
    }

    public Vector2 Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>Cells per row; 0 for as many as fit the width.</summary>
    public int Columns
    {
        get => _columns;
        set => Change(ref _columns, value);
    }

    private int ColumnCount => _columns > 0
        ? _columns
        : Math.Max(1, (int)((Object.Rectangle!.Width - Padding.Left - Padding.Right + _spacing.X) / (_cell.X + _spacing.X) + 0.001f));

    protected override Vector2 Measure(IReadOnlyList<GameObject> members)
    {
        var columns = Math.Min(ColumnCount, members.Count);
        var rows = (members.Count + ColumnCount - 1) / ColumnCount;
        return Vector2.Max(Vector2.Zero, new Vector2(columns, rows) * (_cell + _spacing) - _spacing);
    }

    protected override void Place(IReadOnlyList<GameObject> members, Vector2 corner)
    {
        var columns = ColumnCount;
        var step = _cell + _spacing;
        for (var i = 0; i < members.Count; i++)
        {
            members[i].Rectangle!.Size = _cell;
            Put(members[i], corner + new Vector2(i % columns * step.X, -(i / columns) * step.Y), _cell);
        }
    }
}
