namespace Orvane.FriendSelects;

/// <summary>The popups about one player, and the follow changes that their buttons send.</summary>
internal static class FriendDialogs
{
    private static GameData Data => GameData.Instance;

    public static void OnPressFollow(Friend friend) => PopupController.Create<FriendPopupController>(new FriendPopupParameter
    {
        Friend = friend,
        title = "フォロー情報",
        FirstButtonText = "解除する",
        FirstButtonType = ButtonType.RiskIcon,
        onPushFirstButton = () => OnPressUnfollow(friend),
        SecondButtonText = "閉じる",
        SecondButtonType = ButtonType.DefaultIcon,
    });

    public static void OnPressFollower(Friend friend) => PopupController.Create<FriendPopupController>(new FriendPopupParameter
    {
        Friend = friend,
        title = "フォロワー情報",
        hasThreeButton = true,
        FirstButtonText = "解除する",
        FirstButtonType = ButtonType.RiskIcon,
        onPushFirstButton = () => OnPressReject(friend),
        SecondButtonText = "フォローする",
        SecondButtonIsActive = !friend.mutualFollow,
        onPushSecondButton = () => FollowRequest(friend),
        ThirdButtonType = ButtonType.DefaultIcon,
    });

    public static void ShowSearchResult(Friend friend) => PopupController.Create<FriendPopupController>(new FriendPopupParameter
    {
        Friend = friend,
        title = "検索結果",
        FirstButtonText = "キャンセル",
        FirstButtonType = ButtonType.RiskIcon,
        SecondButtonText = "フォローする",
        SecondButtonIsActive = friend.followable,
        onPushSecondButton = () => FollowRequest(friend),
    });

    private static void OnPressUnfollow(Friend friend) => Confirm("このプレイヤーとのフォローを解除します", () => UnfollowRequest(friend));
    private static void OnPressReject(Friend friend) => Confirm("このプレイヤーのフォローを解除します", () => RejectRequest(friend));

    private static void Confirm(string what, Action action) =>
        CommonPopupController.Ask("フォロー解除", $"{what}\n本当によろしいでしょうか？", "解除する", action, "閉じる", type: ButtonType.RiskIcon);

    /// <summary>Also fetches the present box, because a first mutual follow is rewarded there.</summary>
    private static void FollowRequest(Friend friend)
    {
        if (Data.Followings.PlaceCount >= Data.Player.Rank.MaxFollowings())
        {
            DialogHelper.CreateDialog("フォロー", "これ以上フォローできません。\nランクが上がると、人数がふえます。");
            return;
        }
        Queue(new Follows.FollowRequest(friend.id))
            .AddRequest(new Presents.FindRequest(), response => Data.Presents.Set(response.Presents))
            .Next(Reload).Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private static void RejectRequest(Friend friend) =>
        Queue(new Follows.RejectRequest(friend.id)).Next(Reload).Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private static void UnfollowRequest(Friend friend)
    {
        Queue(new Follows.UnfollowRequest(friend.id)).Request(Net.RequestingLevel.Must, LoadingType.Loading);
        Reload();
    }

    /// <summary>Queues a change, followed by a request for the helper list that results from it.</summary>
    private static Net Queue(Follows.FollowingRequest change) =>
        Net.Instance.AddRequest(change).AddRequest(new Helpers.FindRequest(), response =>
        {
            Data.Helpers.Set(response.HelperFriends);
            Data.Save();
        });

    private static void Reload() => RootObject.GetInstance<FriendSelect>()?.Reload();
}
