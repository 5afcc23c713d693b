namespace Orvane;

/// <summary>The component of units/scrolling_list: unit icons in one grid that grows downwards.</summary>
public sealed class ScrollingPartyList : PartyIconList
{
    private readonly GameObject _icons = null!;

    /// <summary>Creates and sorts the icons. Call it once.</summary>
    public void SetPartyIcons(IEnumerable<Party> parties, UIEvent<PartyIcon> uiEvent)
    {
        _iconList.AddRange(parties.Select(party => PartyIcon.Create(party, _icons, uiEvent)));
        Sort();
    }

    /// <summary>Destroys an icon. The others close the gap.</summary>
    public void Remove(PartyIcon icon)
    {
        _iconList.Remove(icon);
        icon.Destroy();
    }

    protected override void RelocateIcon(int shownPosition)
    {
        foreach (var (index, icon) in _iconList.Index())
            icon.Object.Index = index;
        ListHelper.ScrollToStart(_icons);
    }
}
