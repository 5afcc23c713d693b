namespace Orvane.Commons;

/// <summary>The list icon of an owned unit. Its object is named after the unit's id.</summary>
public sealed class PartyIcon : UnitIcon
{
    public static readonly Color GRAYED_OUT = new(0.7f, 0.7f, 0.7f, 0.5f);

    private static readonly Local<TeamOverride> Override = new(() => new TeamOverride());

    private readonly GameObject _inTeam = null!;
    private readonly Picture _limitOverCount = null!;
    private readonly GameObject _Leader = null!;
    private readonly GameObject _lock = null!;
    private readonly Picture? _rarityIcon;
    private readonly GameObject _bonus = null!;
    private readonly Text _bonusText = null!;
    private UIEvent<PartyIcon> _event = UIEvent<PartyIcon>.Null;

    /// <summary>While a screen edits a team: the units that get the in-team mark. Null marks the units of all decks.</summary>
    public static HashSet<Party?>? Team
    {
        get => Override.Value.Units;
        set => Override.Value.Units = value;
    }

    public Party? Party { get; private set; }

    /// <summary>A null unit gives an empty slot.</summary>
    public static PartyIcon Create(Party? party, GameObject? parent, UIEvent<PartyIcon>? uiEvent = null)
    {
        var icon = Create<PartyIcon>(parent, "PartyIconPrefab");
        icon.SetCharacter(party);
        icon.SetEvent(uiEvent);
        icon._event.onCreate?.Invoke(icon);
        return icon;
    }

    public void SetCharacter(Party? party)
    {
        Party = party;
        _tile.Set(party);
        SetInTeam();
        SetLeader();
        SetLimitOverCount();
        Object.Name = party is null ? "Empty" : $"{party.Id}";
        if (party is not null)
            SetLabel(GameData.Instance.UserSortConfig.sortType, party);
    }

    public void SetLabel(SortType sortType, Party party) => PartyHelper.SetLabel(sortType, _levelLabel, party, _rarityIcon);

    public void SetInTeam() => _inTeam.ActiveSelf = Party is not null && (Team ?? GameData.Instance.Parties.Deck.HashSet).Contains(Party);

    /// <summary>Uses the in-team mark for a selection of the screen's own.</summary>
    public void ShowCheck(bool isShown) => _inTeam.ActiveSelf = isShown;

    public void SetLeader() => _Leader.ActiveSelf = Party is not null && Party == GameData.Instance.Parties.Leader;

    public void SetLimitOverCount()
    {
        if (Party is null)
            _limitOverCount.IsEnabled = false;
        else
            PartyHelper.SetLimitOverCount(_limitOverCount, Party);
    }

    public void SetEvent(UIEvent<PartyIcon>? uiEvent) => _event = uiEvent ?? UIEvent<PartyIcon>.Null;

    /// <summary>Forgets the unit without changing what is shown.</summary>
    public void UnsetParty() => Party = null;

    public void SetLock(bool isLocked) => _lock.ActiveSelf = isLocked;

    /// <summary>Shows the unit's bonus in the open challenge quest, if it has one.</summary>
    public void SetUnitBonus() => PartyHelper.SetUnitBonus(_bonus, _bonusText, Party, isFriend: false);

    public void GrayedOut(bool isGrayedOut) =>
        _icon.Color = _limitOverCount.Color = _levelLabel.Color = isGrayedOut ? GRAYED_OUT : Color.White;

    protected override void RaisePress() => Raise(_event.onPress, this);
    protected override bool RaiseLongPress() => Raise(_event.onLongPress, this);

    private sealed class TeamOverride
    {
        public HashSet<Party?>? Units { get; set; }
    }
}
