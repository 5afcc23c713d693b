namespace Orvane.PartyLibraries;

/// <summary>The view of the catalogue: every evolution stage of every cat, on one tab for all and one per element.</summary>
public sealed class PartyLibrary : RootObject
{
    private readonly GameObject _allIcons = null!;
    private readonly Text _countText = null!;
    private readonly List<LibraryIcon> _iconList = [];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SetLibraryIcons();
        OnChangeTab((int)ElementType.None);
        base.WillAppear(parameter, completion);
    }

    private static bool IsObtained(PartySpecForm spec) => GameData.Instance.PartyLog.GetCount(spec.id) > 0;

    private void SetLibraryIcons()
    {
        var events = new UIEvent<LibraryIcon> { onPress = SwitchToPartyDetail, onLongPress = SwitchToPartyDetail };
        foreach (var spec in Asset.LoadAll<PartySpecForm>().OrderBy(spec => spec.orderNo))
            _iconList.Add(LibraryIcon.Create(spec, IsObtained(spec), _allIcons, events));
    }

    /// <summary>The tabs are in the order of <see cref="ElementType"/>, whose first value stands for all elements.</summary>
    private void OnChangeTab(int index)
    {
        var element = (ElementType)index;
        foreach (var icon in _iconList)
            icon.Object.ActiveSelf = element == ElementType.None || icon.PartySpecForm.elementType == element;
        var shown = _iconList.FindAll(icon => icon.Object.ActiveSelf);
        _countText.Content = $"{shown.Count(icon => IsObtained(icon.PartySpecForm))}/{shown.Count}";
        ListHelper.ScrollToStart(_allIcons);
    }

    private void SwitchToPartyDetail(LibraryIcon icon) =>
        PopupController.Create<PartyLibraryDetailController>(new PartyLibraryParamiter { partySpecForm = icon.PartySpecForm });
}
