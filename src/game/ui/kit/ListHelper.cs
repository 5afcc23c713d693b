namespace Orvane.Commons;

/// <summary>Fills lists and grids from items and a row template.</summary>
public static class ListHelper
{
    /// <summary>
    /// Replaces the children of <paramref name="content"/> with one row per item. The rows are named Row0, Row1 and so on, which
    /// is how tours and tutorials find them.
    /// </summary>
    /// <param name="content">The parent of the rows, usually the part "content" of kit/list.</param>
    /// <param name="rowTemplate">A template with a <typeparamref name="TRow"/> on its root.</param>
    /// <param name="items">The items in display order.</param>
    /// <param name="bind">Shows an item in its row.</param>
    /// <param name="emptyNotice">Activated exactly when there are no items.</param>
    /// <param name="name">Names a row after its item instead of its position.</param>
    public static List<TRow> Fill<TRow, TItem>(
        GameObject content, Template rowTemplate, IEnumerable<TItem> items, Action<TRow, TItem> bind,
        GameObject? emptyNotice = null, Func<TItem, string>? name = null)
        where TRow : Component
    {
        content.DestroyChildren();
        var rows = new List<TRow>();
        foreach (var item in items)
        {
            var row = rowTemplate.Instantiate(content).Get<TRow>()
                ?? throw new ArgumentException($"The template {rowTemplate.Name} has no {typeof(TRow).Name}.", nameof(rowTemplate));
            row.Object.Name = name?.Invoke(item) ?? $"Row{rows.Count}";
            bind(row, item);
            rows.Add(row);
        }
        emptyNotice?.ActiveSelf = rows.Count == 0;
        return rows;
    }

    /// <summary>Scrolls the list around <paramref name="content"/> back to its first row, as after a change of tab or page.</summary>
    public static void ScrollToStart(GameObject content)
    {
        if (content.Parent?.Get<ScrollView>() is { } view)
            view.NormalizedPosition = view.Axis == Axis.Vertical ? 1 : 0;
    }

    /// <summary>The number of pages that the items need. An empty list has one page.</summary>
    public static int PageCount(int itemCount, int pageSize) => Math.Max(1, (itemCount + pageSize - 1) / pageSize);
}
