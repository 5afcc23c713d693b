using System.Numerics;

namespace Orvane;

/// <summary>
/// Sizes a scrolling grid with blank space before and after its cells. A grid that should end at its last row needs only
/// <c>fit="height"</c> in its template.
/// </summary>
public static class GridLayoutGroupUtil
{
    /// <summary>Adds <paramref name="initHeight"/> less one row at both ends, and moves the grid up by the same amount.</summary>
    public static void AdjustVerticalScroll(GridLayout grid, float initHeight)
    {
        var step = grid.Cell.Y + grid.Spacing.Y;
        var rectangle = grid.Object.Rectangle!;
        rectangle.Height = step * LineCount(grid) + 2 * (initHeight - step) + grid.Padding.Top + grid.Padding.Bottom;
        rectangle.Offset = new Vector2(0, initHeight - step);
    }

    /// <summary>Adds as many whole columns at both ends as fit into half of <paramref name="initWidth"/>.</summary>
    public static void AdjustHorizontalScroll(GridLayout grid, float initWidth)
    {
        var step = grid.Cell.X + grid.Spacing.X;
        var blankColumns = (int)(initWidth / step / 2);
        grid.Object.Rectangle!.Width = step * (LineCount(grid) + 2 * blankColumns) + grid.Padding.Left + grid.Padding.Right;
    }

    private static int LineCount(GridLayout grid) =>
        (grid.Object.Children.Count(child => child.ActiveSelf) - 1) / Math.Max(1, grid.Columns) + 1;
}
