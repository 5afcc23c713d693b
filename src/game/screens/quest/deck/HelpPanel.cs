namespace Orvane;

/// <summary>The row of one helper: the player, the cat, and the points that taking it along earns.</summary>
public sealed class HelpPanel : Component
{
    private readonly Text _userName = null!;
    private readonly UnitTile _partyIcon = null!;
    private readonly Text _partyName = null!;
    private readonly GameObject _inTeam = null!;
    private readonly Picture _unitTypeIcon = null!;
    private readonly Picture _strikeTypeIcon = null!;
    private readonly Text _costText = null!;
    private readonly GameObject _mutualFollow = null!;
    private readonly GameObject _oneSideFollow = null!;
    private readonly GameObject _reward = null!;
    private readonly Text _rewardText = null!;
    private readonly GameObject _bonus = null!;
    private readonly Text _bonusText = null!;

    private UIEvent<HelpPanel> _event = UIEvent<HelpPanel>.Null;

    public Friend Friend { get; private set; } = null!;

    public void Set(Friend friend, bool isVisibleUnitBonus, UIEvent<HelpPanel> uiEvent)
    {
        (Friend, _event) = (friend, uiEvent);
        var party = friend.Party!;
        _userName.Content = friend.name;
        _partyIcon.Set(party);
        PartyHelper.SetDisplayName(_partyName, party);
        _inTeam.ActiveSelf = PartyIcon.Team?.Any(unit => unit?.Id == party.Id) == true;
        PartyHelper.SetUnitTypeIcon(_unitTypeIcon, party);
        PartyHelper.SetStrikeTypeIcon(_strikeTypeIcon, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.SetUnitBonus(_bonus, _bonusText, isVisibleUnitBonus ? party : null, isFriend: true);
        SetMutualBatch(friend);
    }

    /// <summary>The follow badge and the points.</summary>
    private void SetMutualBatch(Friend friend)
    {
        _mutualFollow.ActiveSelf = friend.mutualFollow;
        _oneSideFollow.ActiveSelf = !friend.mutualFollow && !friend.followable;
        _reward.ActiveSelf = friend.Rewardable;
        _rewardText.Content = $"+{friend.CalcurateGainCoin}";
    }

    private void OnPressHelpPanel() => _event.onPress?.Invoke(this);
    private void OnLongPressHelpIcon() => _event.onLongPress?.Invoke(this);
}
