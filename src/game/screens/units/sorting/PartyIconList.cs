using Orvane.PartySorts;

namespace Orvane;

/// <summary>
/// Shows units as icons in the order and with the filter of the saved <see cref="SortConfig"/>, and owns the button that edits that
/// setting. Every screen that lists the player's units uses a <see cref="PagedPartyList"/> or a <see cref="ScrollingPartyList"/>.
/// </summary>
public abstract class PartyIconList : Component
{
    protected readonly List<PartyIcon> _iconList = [];
    private readonly Text _sortText = null!;
    private readonly GameObject _emptyNotice = null!;
    private PartyIcon? _selected;

    /// <summary>All icons in sorted order, including those that the filter hides.</summary>
    public IReadOnlyList<PartyIcon> Icons => _iconList;

    /// <summary>The icon with the selection rim, or null. After a change of the setting, a paged list shows its page.</summary>
    public PartyIcon? Selected
    {
        get => _selected;
        set
        {
            _selected?.Selected = false;
            _selected = value;
            _selected?.Selected = true;
        }
    }

    public PartyIcon? Find(Party? party) => _iconList.Find(icon => icon.Party == party);

    /// <summary>Applies the saved setting again, for example after a unit's level has changed.</summary>
    /// <param name="shown">The icon whose page a paged list shows afterwards, or null for the first page.</param>
    public void Sort(PartyIcon? shown = null)
    {
        var config = GameData.Instance.UserSortConfig;
        PartySort.SetLabel(_iconList, config);
        PartySort.SortIcon(_iconList, PartySort.GetSortKeys(config));
        var position = PartySort.FilterIcon(_iconList, PartySort.GetFilterKey(config), shown);
        RelocateIcon(position);
        _emptyNotice.ActiveSelf = !_iconList.Exists(icon => icon.Object.ActiveSelf);
        PartySort.SetSortText(_sortText);
    }

    /// <summary>Arranges the sorted icons. The position counts the visible icons before the one to show.</summary>
    protected abstract void RelocateIcon(int shownPosition);

    protected void OnPressSortBtn() => PopupController.Create<PartySortController>(new PartySortParameter { list = this });
}
