namespace Orvane;

/// <summary>The view of the helper list, which is fetched on every opening.</summary>
public sealed class HelpSelect : RootObject
{
    private readonly GameObject _pages = null!;
    private readonly Template _row = null!;
    private readonly GameObject _emptyNotice = null!;

    private PartyParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (PartyParameter)(Controller.parameter ??= new PartyParameter());
        base.WillAppear(parameter, completion);
    }

    /// <summary>If the player cancels the request, the list shows the helpers that are already known.</summary>
    public override void Appear() =>
        Net.Instance.AddRequest(new Helpers.FindRequest(), response =>
        {
            GameData.Instance.Helpers.Set(response.HelperFriends);
            LoadHelpers();
        }, onCancel: LoadHelpers).Request(Net.RequestingLevel.Must, LoadingType.Loading);

    private void LoadHelpers()
    {
        GameData.Instance.Helpers.AddAssetToRequest(Asset.DependencyMode.None);
        Asset.Request(ShowHelpers, dontShowLoading: false);
    }

    private void ShowHelpers()
    {
        if (!this.IsAlive())
            return;
        var uiEvent = new UIEvent<HelpPanel> { onPress = OnPressHelpPanel, onLongPress = OnLongPressHelpIcon };
        ListHelper.Fill(
            _pages, _row, FriendsBase.FollowingFirstSort(GameData.Instance.Helpers.GetFriendsWithoutHelped()),
            (HelpPanel row, Friend friend) => row.Set(friend, _param.isVisibleUnitBonus, uiEvent), _emptyNotice);
    }

    private void OnPressHelpPanel(HelpPanel panel)
    {
        _param.selectedCharacter = panel.Friend.Party;
        _param.friend = panel.Friend;
        ClosePopup(notifyParent: true);
    }

    private void OnLongPressHelpIcon(HelpPanel panel) => PopupController.Create<PartyDetailController>(
        new PartyParameter { selectedCharacter = panel.Friend.Party, friend = panel.Friend });
}
