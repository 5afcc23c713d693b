/*
 * Shows the helper of the battle and lets the player follow them or decline. Both answers lead to
 * Close, which notifies the parent, and ResultUnitController then leaves the result. RefreshPlayer
 * is called for both as well, so the present box and the profile are fetched on the way out.
 */
namespace Orvane.ResultFriendPopups;

public sealed class ResultFriendPopup : RootObject
{
    private readonly UnitTile _icon = null!;
    private readonly Picture _type = null!;
    private readonly Text _playerName = null!;
    private readonly Text _time = null!;

    private Friend? Friend => (Controller.parameter as BattleParameter)?.Friend;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // Without a friend, or a friend without a unit, the fields stay as the template has them.
        if (Friend is { Party: { } unit } friend)
            SetFriend(friend, unit);
        base.WillAppear(parameter, completion);
    }

    private void SetFriend(Friend friend, Party unit)
    {
        _icon.Set(unit);
        PartyHelper.SetUnitTypeIcon(_type, unit);
        _playerName.Content = friend.name;
        _time.Content = UIHelper.TimeFormat(friend.lastLoginAt);
    }

    private void OnPressCloseBtn()
    {
        Close();
        ResultUnitController.RefreshPlayer(Net.RequestingLevel.Should, LoadingType.Loading);
    }

    private void OnPressFollowBtn()
    {
        if (Friend is not { } friend)
            return;
        // Neither AddRequest is followed by a Request here; the one at the end of RefreshPlayer
        // comes after them, when its own two requests have joined the queue.
        Net.Instance.AddRequest(new Follows.FollowRequest(friend.id));
        Net.Instance.AddRequest(
            new Helpers.FindRequest(),
            response =>
            {
                // The helper list is replaced before the popup closes. A cancelled request closes
                // it too, so the player is not held here.
                GameData.Instance.Helpers.Set(response.HelperFriends);
                Close();
            },
            onCancel: Close);
        // This also fetches the present for a first mutual follow.
        ResultUnitController.RefreshPlayer(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void Close() => GetController<PopupController>().OnCloseWithNotifyParent();
}
