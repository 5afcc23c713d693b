/*
 * Checks the column, row and grid layouts with boxes of known size, so that each expected position
 * can be worked out by hand. Positions are measured from the parent's centre with y upwards.
 * Changes normally take effect at the next step; LayOut applies them at once.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class LayoutTests
{
    [Fact]
    public void A_column_updates_when_rows_are_added_resized_or_removed()
    {
        using var test = TestGame.Empty();
        var list = new GameObject("list").Add<VerticalLayout>();
        list.Spacing = 10;
        list.Object.Rectangle!.Fit = Fit.Both;
        var rows = Enumerable.Range(0, 3).Select(_ => Box(list.Object, 100, 50)).ToArray();
        test.Step();
        // Three rows of 50 and two gaps of 10 make 170. The top is at 85, so the first row's
        // centre is at 85 - 25 = 60.
        Assert.Equal(new(100, 170), list.Object.Rectangle.Size);
        Assert.Equal([60, 0, -60], rows.Select(row => row.Object.LocalPosition.Y));

        rows[0].Height = 90;
        rows[1].Object.ActiveSelf = false;
        test.Step();
        // The inactive row loses its gap too: 90 + 10 + 50 = 150. The last row then sits 25 above
        // the bottom at -75.
        Assert.Equal(150, list.Object.Rectangle.Height);
        Assert.Equal(-50, rows[2].Object.LocalPosition.Y);

        // Views replace their rows and measure in the same frame.
        list.Object.DestroyChildren();
        Box(list.Object, 200, 30);
        list.Object.Rectangle.LayOut();
        // The destroyed rows must stop counting immediately, without a step in between, or the
        // height would include them.
        Assert.Equal(new(200, 30), list.Object.Rectangle.Size);
    }

    [Fact]
    public void A_row_skips_ignored_children_and_honours_preferred_widths()
    {
        using var test = TestGame.Empty();
        var row = new GameObject("row").Add<HorizontalLayout>();
        row.Object.Rectangle!.Size = new(300, 100);
        (row.Padding, row.Align) = (new Margins(10, 0, 0, 20), Alignment.BottomLeft);
        // As wide as the whole row, so the later boxes would land far to the right if it were
        // counted.
        Box(row.Object, 300, 100).Object.Add<LayoutElement>().IgnoresLayout = true;
        Box(row.Object, 40, 40).Object.Add<LayoutElement>().PreferredWidth = 80;
        var last = Box(row.Object, 40, 40);
        last.Pivot = new(0, 0);
        test.Step();
        // With its pivot at the lower left, the box's position is that corner. It follows the left
        // padding of 10 and the preferred width of 80, not the neighbour's own 40.
        Assert.Equal(new Vector3(-150 + 10 + 80, -50 + 20, 0), last.Object.LocalPosition);
    }

    [Fact]
    public void A_grid_fills_its_width_with_cells()
    {
        using var test = TestGame.Empty();
        var grid = new GameObject("grid").Add<GridLayout>();
        (grid.Cell, grid.Spacing, grid.Align) = (new(100), new(10), Alignment.TopLeft);
        grid.Object.Rectangle!.Size = new(330, 0);
        grid.Object.Rectangle.Fit = Fit.Height;
        var cells = Enumerable.Range(0, 4).Select(_ => Box(grid.Object, 1, 1)).ToArray();
        test.Step();
        // Three cells and two gaps take 320 of the 330 points, and a fourth would need 430, so it
        // wraps. Two rows and a gap make 210.
        Assert.Equal(new(330, 210), grid.Object.Rectangle.Size);
        // The first cell of the second row: -165 + 50 = -115 across and 105 - 100 - 10 - 50 = -55
        // down.
        Assert.Equal(new Vector3(-115, -55, 0), cells[3].Object.LocalPosition);
        Assert.Equal(new(100), cells[3].Size);
    }

    private static Rectangle Box(GameObject parent, float width, float height)
    {
        var rectangle = new GameObject("box", parent).Add<Rectangle>();
        rectangle.Size = new(width, height);
        return rectangle;
    }
}
