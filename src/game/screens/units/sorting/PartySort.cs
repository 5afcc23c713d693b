/*
 * Loads the saved setting into the toggles and filters whenever the popup is about to appear, and
 * edits a separate config. The sort and order toggles write to that config as they change, while
 * the two filters are read only on confirm, which then saves, sorts the list and closes the popup.
 */
namespace Orvane.PartySorts;

/// <summary>The view of the sort popup. Only its confirm button changes the saved setting.</summary>
public sealed partial class PartySort : RootObject
{
    /// <summary>One toggle per sort type, starting with <see cref="SortType.Date"/>.</summary>
    private readonly ToggleGroup _sortToggles = null!;
    private readonly ToggleGroup _orderToggles = null!;
    private readonly PartySortFilter _selectElement = null!;
    private readonly PartySortFilter _selectType = null!;

    private PartyIconList? _list;
    private SortConfig _sortConfig = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Without a PartySortParameter the list is null, and confirming just saves the setting.
        _list = (parameter as PartySortParameter)?.list;
        SetToggles();
        base.WillAppear(parameter, completion);
    }

    private void SetToggles()
    {
        _sortConfig = new SortConfig(Saved);
        // Toggle 0 stands for Date, so a type two past Date selects toggle 2; OnToggleChanged adds
        // Date back.
        _sortToggles.SelectWithoutNotify(_sortConfig.sortType - SortType.Date);
        _orderToggles.SelectWithoutNotify((int)_sortConfig.sortOrder);
        _selectElement.Set(Elements, ChosenElements(_sortConfig));
        _selectType.Set(Types, ChosenTypes(_sortConfig));
    }

    private void OnToggleChanged(int index) => _sortConfig.sortType = SortType.Date + index;
    private void OnOrderChanged(int index) => _sortConfig.sortOrder = (SortOrder)index;

    private void OnPressSortButton()
    {
        // When a filter passes everything, Ticked yields just the "all" index, so the flag set
        // next is what makes GetFilterKey accept every element.
        _sortConfig.elementTypes = [.. _selectElement.Ticked.Select(index => (ElementType)index)];
        _sortConfig.elementTypeisAll = _selectElement.IsAll;
        _sortConfig.unitTypes = [.. _selectType.Ticked.Select(index => (UnitType)index)];
        _sortConfig.unitTypeisAll = _selectType.IsAll;
        GameData.Instance.UserSortConfig = _sortConfig;
        GameData.Instance.Save();
        _list?.Sort(_list.Selected);
        GetController<PopupController>().OnCloseWithNotifyParent();
    }
}
