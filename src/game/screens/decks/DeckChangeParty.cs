namespace Orvane.DeckChangeParties;

/// <summary>The view of the slot change: the slot's unit and the picked one side by side, above the player's units.</summary>
public sealed class DeckChangeParty : RootObject
{
    private const int Before = 0;
    private const int After = 1;

    private readonly PartyComponent[] _parties = null!;
    private readonly PagedPartyList _list = null!;
    private readonly Button _changeBtn = null!;

    private DeckSelectParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (DeckSelectParameter)parameter!;
        _changeBtn.IsInteractable = false;
        _parties[Before].SetCharacter(_param.selectedCharacter);
        _parties[After].SetCharacter(null);
        _list.SetPartyPages(
            GameData.Instance.Parties.Belongings,
            new UIEvent<PartyIcon> { onCreate = OnCreatePartyIcon, onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon },
            OnPressUnsetBtn);
        _list.Page = 0;
        base.WillAppear(parameter, completion);
    }

    private void OnCreatePartyIcon(PartyIcon icon)
    {
        if (_param.isVisibleUnitBonus)
            icon.SetUnitBonus();
        if (icon.Party != _param.selectedCharacter)
            return;
        icon.Valid = false;
        _list.Selected = icon;
    }

    /// <summary>Null picks the unset button.</summary>
    private void SetSelectedIcon(PartyIcon? icon)
    {
        _list.Selected = icon;
        _changeBtn.IsInteractable = icon?.Party != _param.selectedCharacter;
        _parties[After].SetCharacter(_changeBtn.IsInteractable ? icon?.Party : null);
    }

    private void OnPressPartyIcon(PartyIcon icon) => PartyHelper.RequestAssets(icon, () => SetSelectedIcon(icon));

    private void OnLongPressPartyIcon(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);

    private void OnPressUnsetBtn() => SetSelectedIcon(null);

    private void OnPressChangeBtn()
    {
        var decks = GameData.Instance.Parties.Deck;
        Party?[] slots = [.. decks[_param.deckId]];
        Deck.Place(slots, _param.slotId, _param.selectedCharacter = _list.Selected?.Party);
        decks.Update(_param.deckId, slots);
        ClosePopup(notifyParent: true);
    }

    private void OnPressBackBtn() => ClosePopup(notifyParent: true);
}
