namespace Orvane.DeckCollectivelyChangeParties;

/// <summary>The view of the bulk edit. The deck itself changes only when the player decides.</summary>
public sealed class DeckCollectivelyChangeParty : RootObject, IEditingView
{
    private readonly CollectivelyDeck _collectivelyDeck = null!;
    private readonly PagedPartyList _list = null!;
    private readonly Text _deckNumber = null!;
    private readonly BondBonusButton _bondBonusButton = null!;

    private DeckSelectParameter _param = null!;

    /// <summary>Set by the first edit.</summary>
    private bool _noDecisionChange;

    private static Deck Decks => GameData.Instance.Parties.Deck;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (DeckSelectParameter)parameter!;
        _deckNumber.Content = $"チーム{_param.deckId + 1}";
        _collectivelyDeck.Set(Decks[_param.deckId]);
        _list.SetPartyPages(
            GameData.Instance.Parties.Belongings,
            new UIEvent<PartyIcon> { onCreate = icon => icon.SetUnitBonus(), onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon },
            OnPressUnsetBtn);
        RefreshMarks();
        base.WillAppear(parameter, completion);
    }

    public void AskToSave(Action leave)
    {
        if (!_noDecisionChange)
        {
            leave();
            return;
        }
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "チーム編成",
            message = "変更は保存されていません。",
            warningMessage = "\n\n\nチーム編成を保存して戻りますか？",
            FirstButtonText = "保存しない",
            onPushFirstButton = leave,
            SecondButtonText = "保存する",
            onPushSecondButton = () => Decide(leave),
            BackKeyOnlyCloses = true,
        });
    }

    private void RefreshMarks()
    {
        SetBadge();
        SetInTeam(_collectivelyDeck.Deck);
        SetBondBonus(_collectivelyDeck.Deck);
    }

    /// <summary>Shows in the list which slot each unit has.</summary>
    private void SetBadge()
    {
        foreach (var icon in _list.Icons)
        {
            if (_collectivelyDeck.FindPartyIndex(icon.Party) is >= 0 and var slot)
                icon.SetBadge(slot + 1);
            else
                icon.HideBadge();
        }
    }

    /// <summary>Marks the members of all decks, taking the edited one as it is now.</summary>
    private void SetInTeam(Party?[] slots)
    {
        PartyIcon.Team = [.. Enumerable.Range(0, Consts.DeckCount).SelectMany(id => id == _param.deckId ? slots : Decks[id])];
        foreach (var icon in _list.Icons.Concat(_collectivelyDeck.Icons))
            icon.SetInTeam();
    }

    private void SetBondBonus(Party?[] slots) => _bondBonusButton.Set(
        slots, () => PopupController.Create<BondBonusListPopupController>(new BondBonusParameter { parties = [.. slots] }));

    private void Edit(Action change)
    {
        change();
        _noDecisionChange = true;
        RefreshMarks();
    }

    private void Decide(Action leave)
    {
        Decks.Update(_param.deckId, _collectivelyDeck.Deck);
        leave();
    }

    private void OnClose() => ClosePopup(notifyParent: true);

    private void OnPressPartyIcon(PartyIcon icon)
    {
        // The marker moves on, so the second click of a double-click would fill the next slot.
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        Edit(() => _collectivelyDeck.Replace(icon.Party));
    }

    private void OnPressUnsetBtn() => Edit(() => _collectivelyDeck.Replace(null));
    private void OnPressDissolutionBtn() => Edit(_collectivelyDeck.Dissolution);

    private void OnLongPressPartyIcon(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);

    private void OnPressDecisionBtn() => Decide(OnClose);

    private void OnPressCloseBtn() => AskToSave(OnClose);
}
