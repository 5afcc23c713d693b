namespace Orvane.FriendSelects;

/// <summary>The view of the friend list. It asks the server for both lists whenever it is shown and after every change.</summary>
public sealed class FriendSelect : RootObject
{
    private readonly GameObject _followingStatusScrollContent = null!;
    private readonly GameObject _followerStatusScrollContent = null!;
    private readonly GameObject _noFollowings = null!;
    private readonly GameObject _noFollowers = null!;
    private readonly Text[] _followingAmountText = null!;
    private readonly Text[] _followerAmountText = null!;
    private readonly Template _playerStatus = null!;

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        SetAmounts();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Reload();
    }

    /// <summary>Empties both lists and fills them again from the server, or from the saved lists if the request is cancelled.</summary>
    public void Reload()
    {
        _followerStatusScrollContent.DestroyChildren();
        _followingStatusScrollContent.DestroyChildren();
        Net.Instance.AddRequest(new Follows.FindRequest(), OnFound, onCancel: ShowLists)
            .Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    private void OnFound(Follows.FindResponse response)
    {
        Data.Followers.Set(response.FollowersArray);
        Data.Followings.Set(response.FollowingArray);
        Data.Save();
        ShowLists();
    }

    private void ShowLists()
    {
        if (!this.IsAlive())
            return;
        SetAmounts();
        Data.Followers.AddAssetToRequest(Asset.DependencyMode.All);
        Data.Followings.AddAssetToRequest(Asset.DependencyMode.All);
        Asset.Request(SetData, dontShowLoading: false, Controller.PrefabAssetName);
    }

    private void SetAmounts()
    {
        foreach (var text in _followingAmountText)
            text.Content = $"フォロー中 {Data.Followings.PlaceCount}/{Data.Player.Rank.MaxFollowings()}";
        foreach (var text in _followerAmountText)
            text.Content = $"フォロワー {Data.Followers.Count}/{Data.Player.Rank.MaxFollowers()}";
    }

    private void SetData()
    {
        Fill(_followingStatusScrollContent, Data.Followings, FriendDialogs.OnPressFollow, _noFollowings);
        Fill(_followerStatusScrollContent, Data.Followers, FriendDialogs.OnPressFollower, _noFollowers);
    }

    private void Fill(GameObject content, FriendsBase friends, Action<Friend> show, GameObject emptyNotice)
    {
        var uiEvent = new UIEvent<PlayerStatus> { onPress = OnPress, onLongPress = OnLongPressIcon };
        ListHelper.Fill(
            content, _playerStatus, friends.GetFriends, (PlayerStatus panel, Friend friend) => panel.Set(friend, uiEvent), emptyNotice);

        void OnPress(PlayerStatus panel) => show(panel.Friend);
    }

    private void OnLongPressIcon(PlayerStatus panel)
    {
        if (panel.Friend.Party is { } party)
            PopupController.Create<PartyDetailController>(new PartyParameter { selectedCharacter = party, friend = panel.Friend });
    }

    private void OnPressSearch() => PopupController.Create<FriendSearchPopupController>();
}
