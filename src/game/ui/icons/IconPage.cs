namespace Orvane.Commons;

/// <summary>Base class of the pages of an icon list: a grid of five by three icons, 600 x 468 units.</summary>
public abstract class IconPage : Component
{
    public const int MaxIconCount = 15;

    /// <summary>Distributes items over as many pages as they need, and at least one.</summary>
    private protected static TPage[] Paginate<TPage, TItem>(IEnumerable<TItem> items, Func<TPage> createPage, Action<TPage, TItem> add)
    {
        var pages = new List<TPage>();
        foreach (var chunk in items.Chunk(MaxIconCount).DefaultIfEmpty([]))
        {
            var page = createPage();
            foreach (var item in chunk)
                add(page, item);
            pages.Add(page);
        }
        return [.. pages];
    }
}
