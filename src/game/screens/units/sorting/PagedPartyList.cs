namespace Orvane;

/// <summary>The component of units/paged_list: unit icons on pages of fifteen.</summary>
public sealed class PagedPartyList : PartyIconList
{
    private readonly GameObject _partyPages = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Template _unsetButton = null!;
    private readonly List<PartyPage> _pages = [];
    private bool _unsetButtonExists;

    /// <summary>The visible page. Setting it jumps there, or to the last page if there are fewer.</summary>
    public int Page
    {
        get => _scrollPage.Page;
        set => _scrollPage.MovePage(value, immediately: true);
    }

    public int PageCount => _scrollPage.PageSize;

    /// <summary>Creates and sorts the icons, and shows the page of an icon that the create callback has selected. Call it once.</summary>
    /// <param name="parties">The units, in any order.</param>
    /// <param name="uiEvent">The callbacks of every icon.</param>
    /// <param name="onPressUnset">If given, the first place holds a button that calls it.</param>
    public void SetPartyPages(IEnumerable<Party> parties, UIEvent<PartyIcon> uiEvent, Action? onPressUnset = null)
    {
        _unsetButtonExists = onPressUnset is not null;
        _pages.AddRange(PartyPage.Create([.. parties], _partyPages, uiEvent, _iconList, _unsetButtonExists).OfType<PartyPage>());
        if (_pages.Count == 0)
            _pages.Add(PartyPage.Create(_partyPages));
        if (onPressUnset is not null)
        {
            var button = _unsetButton.Instantiate(_pages[0].Object);
            button.Name = "UnsetBtn";
            button.Index = 0;
            button.Get<Button>()!.Press.Add(onPressUnset);
        }
        Sort(Selected);
    }

    protected override void RelocateIcon(int shownPosition)
    {
        var firstPlace = _unsetButtonExists ? 1 : 0;
        var place = firstPlace;
        foreach (var icon in _iconList.Select(icon => icon.Object))
        {
            if (!icon.ActiveSelf)
            {
                icon.SetParent(_pages[^1].Object);
                continue;
            }
            icon.SetParent(_pages[place / IconPage.MaxIconCount].Object);
            icon.Index = place++ % IconPage.MaxIconCount;
        }
        for (var i = 1; i < _pages.Count; i++)
            _pages[i].Object.ActiveSelf = i * IconPage.MaxIconCount < place;
        _scrollPage.Resize();
        Page = (firstPlace + shownPosition) / IconPage.MaxIconCount;
    }
}
