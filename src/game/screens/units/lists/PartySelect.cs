namespace Orvane.PartySelects;

/// <summary>The view of the unit picker. The growth popups get its parameter and change the chosen unit in place.</summary>
public sealed class PartySelect : RootObject
{
    private readonly PagedPartyList _list = null!;
    private readonly PartySelectPanel _panel = null!;
    private readonly GameObject _CanPowerUpBtn = null!;
    private readonly GameObject _CannotPowerUpBtn = null!;
    private readonly GameObject _CanEvolveBtn = null!;
    private readonly GameObject _lackEvolveBtn = null!;
    private readonly GameObject _CannotEvolveBtn = null!;

    private PartySelectParameter _param = null!;

    /// <summary>The page to return to when a growth or detail popup closes. Null shows the chosen unit's page.</summary>
    private int? _pageBeforeOpeningPopup;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (PartySelectParameter)parameter!;
        _list.SetPartyPages(
            GameData.Instance.Parties.Belongings,
            new UIEvent<PartyIcon> { onCreate = OnCreatePartyIcon, onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon });
        SetSelectedIcon(_list.Selected);
        base.WillAppear(parameter, completion);
    }

    /// <summary>Brings the order, the panel and the buttons up to date after a popup has closed.</summary>
    public void Reload()
    {
        _list.Selected?.SetCharacter(_list.Selected.Party);
        SortPartyPages();
        SetSelectedIcon(_list.Selected);
    }

    private void SortPartyPages()
    {
        _list.Sort(_list.Selected);
        if (_pageBeforeOpeningPopup is { } page)
            _list.Page = page;
        _pageBeforeOpeningPopup = null;
    }

    /// <summary>Chooses a unit. Null, or an icon that the filter hides, clears the choice.</summary>
    private void SetSelectedIcon(PartyIcon? icon)
    {
        _list.Selected = icon is { Object.ActiveSelf: true } ? icon : null;
        var party = _param.selectedCharacter = _list.Selected?.Party;
        _panel.Set(party);
        _CanPowerUpBtn.ActiveSelf = party is { CanLevelUp: true };
        _CannotPowerUpBtn.ActiveSelf = !_CanPowerUpBtn.ActiveSelf;
        _CanEvolveBtn.ActiveSelf = party is not null && PartyEvolves.PartyEvolve.CanEvolve(party);
        _lackEvolveBtn.ActiveSelf = party is { CanEvolve: true } && !_CanEvolveBtn.ActiveSelf;
        _CannotEvolveBtn.ActiveSelf = party is not { CanEvolve: true };
    }

    private void OpenPopup(Action open)
    {
        _pageBeforeOpeningPopup = _list.Page;
        open();
    }

    private void OnCreatePartyIcon(PartyIcon icon)
    {
        if (icon.Party == _param.selectedCharacter)
            _list.Selected = icon;
    }

    private void OnPressPartyIcon(PartyIcon icon) => PartyHelper.RequestAssets(icon, () => SetSelectedIcon(icon));
    private void OnLongPressPartyIcon(PartyIcon icon) => OpenPopup(() => PartyDetailController.Show(icon.Party!, isMine: true));
    private void OnPressPowerUpBtn() => OpenPopup(() => PopupController.Create<PartyPowerUpController>(_param));
    private void OnPressEvolveBtn() => OpenPopup(() => PopupController.Create<PartyEvolveController>(_param));
}
