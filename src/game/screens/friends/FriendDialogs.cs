namespace Orvane.FriendSelects;

/// <summary>The popups about one player, and the follow changes that their buttons send.</summary>
internal static class FriendDialogs
{
    private static GameData Data => GameData.Instance;

    public static void ShowFollowed(Friend friend) => PopupController.Create<FriendPopupController>(new FriendPopupParameter
    {
        Friend = friend,
        title = "フォロー情報",
        FirstButtonText = "解除する",
        FirstButtonType = ButtonType.RiskIcon,
        onPushFirstButton = () => Confirm("このプレイヤーとのフォローを解除します", () => Unfollow(friend)),
        SecondButtonText = "閉じる",
        SecondButtonType = ButtonType.DefaultIcon,
    });

    public static void ShowFollower(Friend friend) => PopupController.Create<FriendPopupController>(new FriendPopupParameter
    {
        Friend = friend,
        title = "フォロワー情報",
        hasThreeButton = true,
        FirstButtonText = "解除する",
        FirstButtonType = ButtonType.RiskIcon,
        onPushFirstButton = () => Confirm("このプレイヤーのフォローを解除します", () => Reject(friend)),
        SecondButtonText = "フォローする",
        SecondButtonIsActive = !friend.mutualFollow,
        onPushSecondButton = () => Follow(friend),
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
        onPushSecondButton = () => Follow(friend),
    });

    private static void Confirm(string what, Action action) => PopupController.Create<CommonPopupController>(new CommonPopupParameter
    {
        title = "フォロー解除",
        message = $"{what}\n本当によろしいでしょうか？",
        FirstButtonText = "解除する",
        FirstButtonType = ButtonType.RiskIcon,
        onPushFirstButton = action,
        SecondButtonText = "閉じる",
        SecondButtonType = ButtonType.DefaultIcon,
        IsSecondButtonCancel = true,
    });

    /// <summary>Also fetches the present box, because a first mutual follow is rewarded there.</summary>
    private static void Follow(Friend friend)
    {
        if (Data.Followings.Count >= Data.Player.Rank.MaxFollowings())
        {
            DialogHelper.CreateDialog("フォロー", "これ以上フォローできません。\nランクが上がると、人数がふえます。");
            return;
        }
        Queue(new Follows.FollowRequest(friend.id))
            .AddRequest(new Presents.FindRequest(), response => Data.Presents.Set(response.Presents))
            .Next(Reload).Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private static void Reject(Friend friend) =>
        Queue(new Follows.RejectRequest(friend.id)).Next(Reload).Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private static void Unfollow(Friend friend)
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
