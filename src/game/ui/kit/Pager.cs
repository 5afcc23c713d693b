namespace Orvane.Commons;

/// <summary>The component of kit/pager: arrows and a page number for a list that is refilled page by page.</summary>
public sealed class Pager : Component
{
    private readonly GameObject _previous = null!;
    private readonly GameObject _next = null!;
    private readonly Text _label = null!;

    /// <summary>Raised when the player has turned the page.</summary>
    public Signal Changed { get; } = new();

    /// <summary>The current page, counted from 0.</summary>
    public int Page { get; private set; }
    public int PageCount { get; private set; } = 1;

    /// <summary>Updates the page count and returns the current page's items. A page that no longer exists becomes the last one.</summary>
    public List<T> Slice<T>(IReadOnlyCollection<T> items, int pageSize)
    {
        PageCount = ListHelper.PageCount(items.Count, pageSize);
        SetPage(Page);
        return [.. items.Skip(Page * pageSize).Take(pageSize)];
    }

    /// <summary>Goes to a page without raising <see cref="Changed"/>.</summary>
    public void SetPage(int page)
    {
        Page = Math.Clamp(page, 0, PageCount - 1);
        _previous.ActiveSelf = Page > 0;
        _next.ActiveSelf = Page < PageCount - 1;
        UIHelper.SetPage(_label, Page + 1, PageCount);
    }

    protected override void OnCreated() => SetPage(Page);

    private void OnPressPrevious() => Turn(-1);
    private void OnPressNext() => Turn(1);

    private void Turn(int step)
    {
        SetPage(Page + step);
        Changed.Invoke();
    }
}
