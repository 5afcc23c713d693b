/*
 * Shows one mission as a row and passes its presses on. Create stores the list, the callback and
 * the gauge's position and then calls Set, which fills the row and leaves the parts that depend on
 * completion, receipt and read mark to SetState. The list calls SetState alone when just those
 * have changed. A row with a link leads through a confirmation to the browser, or closes the list
 * and opens the review popup; the browser path goes back to the list to refuse ended missions and
 * to refresh the limited rows.
 */
using System.Numerics;

namespace Orvane.MissionSelects;

/// <summary>One row of the mission list.</summary>
public sealed class MissionPanel : Component
{
    // Indices into the view's "MissionPanelBkSprites".
    private const int PlainBackground = 0;
    private const int CompletionBackground = 1;
    private const int WaitingBackground = 2;

    private static readonly Vector3 CompletionBarOffset = new(0, -4, 0);

    private readonly Picture _bk = null!;
    private readonly Picture _icon = null!;
    private readonly Text _titleText = null!;
    private readonly Text _descriptionText = null!;
    private readonly Text _rewardText = null!;
    private readonly Picture _categoryImage = null!;
    private readonly Sprite[] _categorySprites = null!;
    private readonly GameObject _gauge = null!;
    private readonly Picture _clearBar = null!;
    private readonly Sprite _completedBar = null!;
    private readonly Text _clearCountText = null!;
    private readonly GameObject _completedRoot = null!;
    private readonly GameObject _incompleteRoot = null!;
    private readonly Text _incompleteText = null!;
    private readonly GameObject _goRoot = null!;
    private readonly Text _gotButtonText = null!;
    private readonly GameObject _newBadge = null!;

    private MissionSelect _list = null!;
    /// <summary>
    /// The gauge's position in the prefab, read once in Create before anything moves it.
    /// </summary>
    private Vector3 _clearBarPosition;
    private Action<MissionPanel> _onPress = null!;

    public IMission Mission { get; private set; } = null!;
    public string RewardText => _rewardText.Content;

    private bool IsCompletionMission => Mission.GroupType == MissionGroup.LimitedCompletion;

    /// <summary>
    /// The fields have to be set before Set runs: it needs _clearBarPosition for the gauge, and
    /// SetState takes the backgrounds from _list.
    /// </summary>
    public static MissionPanel Create(MissionSelect list, IMission mission, GameObject parent, Action<MissionPanel> onPress)
    {
        var panel = list.GetAsset<Template>("MissionPanelPrefab")!.Instantiate(parent).Get<MissionPanel>()!;
        (panel._list, panel._onPress, panel._clearBarPosition) = (list, onPress, panel._gauge.LocalPosition);
        panel.Set(mission);
        return panel;
    }

    public void Set(IMission mission)
    {
        Mission = mission;
        MissionHelper.SetIcon(_icon, mission);
        MissionHelper.SetDisplayName(_titleText, mission);
        _descriptionText.Content = mission.Description;
        _rewardText.Content = GetRewardText(mission);
        MissionHelper.SetCountAndTarget(_clearCountText, mission);
        if (mission.IsCompleted)
            _clearBar.Sprite = _completedBar;
        MissionHelper.SetProgressBar(_clearBar, mission, animate: false);
        SetCategory(mission.MissionCategory);
        SetState();
        // Counts from the stored position and not from the current one, so after two calls the
        // gauge is still 4 units lower and not 8.
        if (IsCompletionMission)
            _gauge.LocalPosition = _clearBarPosition + CompletionBarOffset;
    }

    /// <summary>
    /// Categories beyond Other have no sprite to look up here, so the image stays as it is.
    /// </summary>
    public void SetCategory(MissionCategory category)
    {
        if (category <= MissionCategory.Other)
            _categoryImage.Sprite = _categorySprites[MissionHelper.GetCategorySpriteIndex(category)];
    }

    /// <summary>
    /// Shows exactly one of three roots: a reward waiting to be received comes first, then a link,
    /// then the incomplete text. A completed review mission with its reward still open therefore
    /// offers the receipt and not the link.
    /// </summary>
    public void SetState()
    {
        var isWaiting = Mission is { IsCompleted: true, RewardHasBeenReceived: false };
        var hasLink = Mission.GroupType is MissionGroup.LimitedBrowseLink or MissionGroup.Review;
        _completedRoot.ActiveSelf = isWaiting;
        _goRoot.ActiveSelf = !isWaiting && hasLink;
        _incompleteRoot.ActiveSelf = !isWaiting && !hasLink;
        _gotButtonText.Content = Mission.GroupType == MissionGroup.Review ? "レビュー\nする" : "見る";
        // Limited rows stay in the list after the receipt. They then fall back to the incomplete
        // root, whose text has to say that the reward was received.
        if (Mission is { Type: MissionType.Limited, IsCompleted: true })
            _incompleteText.Content = "受け取り\n済み";
        _newBadge.ActiveSelf = Mission.IsNew;
        var background = isWaiting ? WaitingBackground : IsCompletionMission ? CompletionBackground : PlainBackground;
        _bk.Sprite = _list.GetAssetArray<Sprite>("MissionPanelBkSprites")![background];
    }

    public void OnPressReceiveButton() => _onPress(this);

    public void CreateBlowseConfirmPopup() => CommonPopupController.AskToLeave(
        (Mission as LimitedMission)?.OptionValue, "見る", "ブラウザでページを開きます。\nよろしいですか？", "はい", GoBrowseLink);

    public void GoBrowseLink()
    {
        // Checked after the confirmation, because the mission may have ended while that was open.
        // RefuseEnded then tells the player itself.
        if (Mission is not LimitedMission mission || _list.RefuseEnded(mission))
            return;
        // Recorded and saved before the browser opens, so the visit counts even if the player does
        // not come back to the game.
        GameData.Instance.Achievement.RecordBrowseLink(mission);
        GameData.Instance.Save();
        _list.RefreshLimitedPanels();
        AddressOpener.Open(mission.OptionValue);
    }

    public void GoReview()
    {
        // A popup opened during the closing animation would keep the list on the stack below it.
        PopupController.AddClosedHandler(MissionSelectController.PrefabName, () => PopupController.Create<ReviewPopupController>());
        ((PopupController)_list.Controller).OnClose();
    }

    /// <summary>Unlike the ticker, the list also names a cat, a ship or milk, because the receipt dialog has no icon.</summary>
    private static string GetRewardText(IMission mission)
    {
        var (type, id, count) = (mission.RewardResource, mission.RewardId, mission.RewardCount);
        // The pattern fails for null as well as for an empty text, and both then use the content's
        // display name with the count.
        return MissionHelper.GetRewardText(type, id, count) is { Length: > 0 } text
            ? text
            : MissionHelper.GetRewardTextFormat(ContentManager.GetContent(type, id, count).displayName, count);
    }

    private void OnPressGoButton()
    {
        // SetState shows this button just for the review and browse link groups, so the other case
        // is a browse link.
        if (Mission.GroupType == MissionGroup.Review)
            GoReview();
        else
            CreateBlowseConfirmPopup();
    }
}
