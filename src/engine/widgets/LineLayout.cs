using System.Numerics;

namespace Orvane.Engine;

/// <summary>Arranges its children along one axis and aligns each of them on the other.</summary>
public abstract class LineLayout : LayoutGroup
{
    private float _spacing;

    public float Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>The direction of the line: one axis is 1, the other 0.</summary>
    private protected abstract Vector2 Along { get; }

    protected override Vector2 Measure(IReadOnlyList<GameObject> members)
    {
        var (sum, largest) = (Vector2.Zero, Vector2.Zero);
        foreach (var member in members)
        {
            var cell = CellSizeOf(member);
            sum += cell;
            largest = Vector2.Max(largest, cell);
        }
        return Along * (sum + new Vector2(_spacing * Math.Max(0, members.Count - 1))) + (Vector2.One - Along) * largest;
    }

    protected override void Place(IReadOnlyList<GameObject> members, Vector2 corner)
    {
        var across = (Vector2.One - Along) * Measure(members);
        var part = Align.ToFraction();
        foreach (var member in members)
        {
            var cell = CellSizeOf(member);
            var free = across - (Vector2.One - Along) * cell;
            Put(member, corner + new Vector2(free.X * part.X, -free.Y * (1 - part.Y)), cell);
            corner += new Vector2(Along.X, -Along.Y) * (cell + new Vector2(_spacing));
        }
    }
}

/// <summary>From left to right.</summary>
[Element("Row")]
public sealed class HorizontalLayout : LineLayout
{
    private protected override Vector2 Along => Vector2.UnitX;
}

/// <summary>From top to bottom.</summary>
[Element("Column")]
public sealed class VerticalLayout : LineLayout
{
    private protected override Vector2 Along => Vector2.UnitY;
}
