using Orvane.Rooms;
using Orvane.RoomStandBys;

namespace Orvane.MultiResults;

/// <summary>One player of the finished battle, with a button to follow that player.</summary>
public sealed class MultiResultDeckPage : Component
{
    private readonly MultiDeckPage _member = null!;
    private readonly Button _followButton = null!;
    private readonly Text _followText = null!;
    private readonly GameObject _masterPoint = null!;
    private readonly GameObject _guestPoint = null!;

    public MultiDeckPage Member => _member;

    /// <summary>Shows the player who had this seat when the battle started, even if that player has left.</summary>
    public void Set(BattleParameter battle, int seat)
    {
        var (shared, me) = (battle.sharedProperty!, Netplay.Client.Me);
        var member = battle.Players?[seat] ?? me;
        var player = member.IsActive ? member : null;
        var isOwn = player == me;
        var showsOwnGrowth = shared.success && isOwn;
        var parties = showsOwnGrowth ? PlayerProperty.GetSelectedParties(me.Properties) : shared.parties![seat];
        _member.Initialize(seat, Math.Max(2, shared.parties!.Count));
        _member.Show(player, "退出しました", parties, showsOwnGrowth);
        Object.Rectangle!.Width = _member.Object.Rectangle!.Width;
        if (!shared.success)
            _member.Object.AllInChildren<FlipbookAnimation>().ForEach(cat => cat.Play("sad", loop: true, times: 1));

        _masterPoint.ActiveSelf = shared.success && (isOwn ? battle.IsMasterClient : player?.Id == battle.MasterClientId);
        _guestPoint.ActiveSelf = shared.success && player is not null && !_masterPoint.ActiveSelf;
        SetFollowButton(player);
    }

    private void SetFollowButton(RoomPlayer? player)
    {
        _followButton.Object.ActiveSelf = player is not null && player != Netplay.Client.Me && GameData.Instance.Player.CanFollows();
        if (player is not null && GameData.Instance.Followings.Contains(player.UserId))
            OnFollowSuccessed();
    }

    private void OnPressFollow()
    {
        _followButton.IsInteractable = false;
        Net.Instance.AddRequest(
            new Follows.FollowRequest(_member.Player!.UserId), _ => OnFollowSuccessed(), onCancel: () => _followButton.IsInteractable = true);
        FriendRefresh.AddRequests();
        Net.Instance.Next(GameData.Instance.Save).Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void OnFollowSuccessed()
    {
        _followButton.IsInteractable = false;
        _followText.Content = "フォロー済み";
    }
}
