namespace Orvane;

/// <summary>The panel of another player: name, rank, last login and the cat that they lend.</summary>
public sealed class PlayerStatus : Component
{
    private readonly UnitTile _icon = null!;
    private readonly Picture _type = null!;
    private readonly Text _playerName = null!;
    private readonly Text _rank = null!;
    private readonly Text _time = null!;
    private readonly GameObject _mutualfollow = null!;

    private UIEvent<PlayerStatus>? _event;

    public Friend Friend { get; private set; } = null!;

    /// <summary>Without an event the panel does not react to touches.</summary>
    public void Set(Friend friend, UIEvent<PlayerStatus>? uiEvent)
    {
        (Friend, _event) = (friend, uiEvent);
        _icon.Set(friend.Party);
        _type.Object.ActiveSelf = friend.Party is not null;
        if (friend.Party is { } party)
            PartyHelper.SetUnitTypeIcon(_type, party);
        _playerName.Content = friend.name;
        UIHelper.SetNumber(_rank, friend.rank);
        _time.Content = UIHelper.TimeFormat(friend.lastLoginAt);
        _mutualfollow.ActiveSelf = friend.mutualFollow;
        Object.Get<Picture>()!.TakesTouches = uiEvent is not null;
    }

    private void OnPressPanel() => _event?.onPress?.Invoke(this);
    private void OnLongPressIcon() => _event?.onLongPress?.Invoke(this);
}
