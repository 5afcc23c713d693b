/*
 * Keeps the panels of three pages in step with the mission data. WillAppear sets up the tabs;
 * Appear asks the server for the limited missions, after which ShowPages rebuilds all pages and
 * starts the Refresh loop for the daily countdown and new limited missions. Panels report back
 * through OnPressReceiveButton, RefuseEnded and RefreshLimitedPanels. Follow-up work for Net goes
 * through Next, which drops it if the view is gone by then. Each page has its objects under _page
 * and its panels in a list, and the two have to be changed together.
 */
using Orvane.Belongings;

namespace Orvane.MissionSelects;

/// <summary>The view of the mission list: one tab each for normal, daily and limited missions.</summary>
public sealed class MissionSelect : RootObject
{
    /// <summary>
    /// These indices serve both _page and the tab's pairs. Limited has to be the last, so that
    /// removing its tab does not shift the others.
    /// </summary>
    private const int Normal = 0;
    private const int Daily = 1;
    private const int Limited = 2;
    private const double RefreshInterval = 2;
    /// <summary>
    /// With a pass every 2 seconds, the check comes every 10 seconds.
    /// </summary>
    private const int RefreshesPerLimitedCheck = 5;

    /// <summary>The parents of the panels, by tab index.</summary>
    private readonly GameObject[] _page = null!;
    private readonly GameObject _normalBadge = null!;
    private readonly Text _normalCount = null!;
    private readonly GameObject _dailyBadge = null!;
    private readonly Text _dailyCount = null!;
    private readonly GameObject _limitedBadge = null!;
    private readonly Text _limitedCount = null!;
    private readonly GameObject _normalEmptyNotice = null!;
    private readonly GameObject _dailyEmptyNotice = null!;
    private readonly GameObject _dailyPicture = null!;
    private readonly Text _description = null!;
    private readonly string _descriptionFormat = "デイリーミッション更新まで {0}";
    private readonly Tab _tab = null!;

    private readonly List<MissionPanel> _normalPanels = [];
    private readonly List<MissionPanel> _dailyPanels = [];
    private readonly List<MissionPanel> _limitedPanels = [];

    /// <summary>The selected tab's button, which is named after its <see cref="MissionType"/>.</summary>
    private Button _activeTab = null!;
    /// <summary>
    /// Kept here because ShowLimitedMission takes the pair out of the tab's list and needs it again
    /// to put it back.
    /// </summary>
    private Tab.TabContentsPair _limitedTab = null!;

    /// <summary>Whether new limited missions have been shown. The page is rebuilt for them at most once.</summary>
    private bool _refreshedLimited;
    private Routine? _refresh;

    private static MissionBelongings OwnedMissions => MissionData.Instance.Missions;
    private static LimitedMissionBelongings OwnedLimitedMissions => MissionData.Instance.LimitedMissions;
    private static User Player => GameData.Instance.Player;

    /// <summary>
    /// The button objects have to be named exactly like the enum's members, because parsing any
    /// other word throws.
    /// </summary>
    private MissionType ActiveType => Enum.Parse<MissionType>(_activeTab.Object.Name);

    public static int GetTabIndex(MissionType type) => type switch
    {
        MissionType.Limited => Limited,
        MissionType.Daily => Daily,
        _ => Normal,
    };

    /// <summary>The time until the daily missions change, rounded up to minutes.</summary>
    public static string FormatTimeLeft(TimeSpan left) => left switch
    {
        { Hours: 0, Days: 0 } => $"{left.Minutes + 1}分",
        { Minutes: 59 } => $" {(int)left.TotalHours + 1}時間 ",
        _ => $" {(int)left.TotalHours}時間{left.Minutes + 1}分 ",
    };

    /// <summary>
    /// Returns the live lists, which callers add to, remove from and clear. An unknown type gets a
    /// new empty list.
    /// </summary>
    public List<MissionPanel> GetMissionPanels(MissionType type) => type switch
    {
        MissionType.Normal => _normalPanels,
        MissionType.Daily => _dailyPanels,
        MissionType.Limited => _limitedPanels,
        _ => [],
    };

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _tab.OnChanged = OnChangedTab;
        _limitedTab = _tab.tabContentsPairs[Limited];
        // Needed before ShowLimitedMission, which reads ActiveType from it when it hides the
        // limited tab.
        _activeTab = _tab.tabContentsPairs[Normal].tab;
        ShowLimitedMission(OwnedLimitedMissions.HasValid());
        // New missions known at this point are shown when the pages are built, so the Refresh loop
        // need not rebuild the page for them.
        _refreshedLimited = OwnedLimitedMissions.HasNew();
        if (parameter is MissionSelectParameter selection)
            _activeTab = _tab.SetActive(GetTabIndex(selection.missionType)) ?? _activeTab;
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        // Comes before the pages are requested, so that a change of day is handled before the
        // daily missions are listed.
        DailyRollover.RunIfDue();
        UpdatePages();
        base.Appear();
    }

    public override void Disappear()
    {
        // The loop has no end of its own and would go on after the view has gone.
        _refresh?.Stop();
        base.Disappear();
    }

    public void OnChangedTab(Button tab) => ChangeTab(tab);

    public void OnPressCloseButton()
    {
        // Null marks the open tab's missions as read without choosing another tab.
        ChangeTab(null);
        ((PopupController)Controller).OnCloseWithNotifyParent();
    }

    public void OnPressReceiveButton(MissionPanel panel)
    {
        var mission = panel.Mission;
        if (RefuseEnded(mission))
            return;
        // A press on an incomplete or already received mission does nothing, so a second press
        // after the receipt does not ask for the reward again.
        if (!mission.IsCompleted || mission.RewardHasBeenReceived)
            return;
        if (!mission.IsValid)
        {
            AppController.PopupInvalidError();
            return;
        }
        // Queued ahead of the call that asks for the reward, so the receipt follows it. If the
        // player cancels, OnCancelled rebuilds the pages instead.
        Next(() => ShowReceipt(panel));
        mission.ReceiveReward(OnCancelled);
    }

    /// <summary>Says so if the mission has ended while the list was open, and then shows those that are on.</summary>
    public bool RefuseEnded(IMission mission)
    {
        if (mission is not LimitedMission { IsEnd: true })
            return false;
        MessageDialogController.Create(
            new MessageDialogParameter("ミッション", "このミッションは終わりました") { onPushOkBtn = UpdatePages });
        return true;
    }

    /// <summary>Shows the current progress of the limited missions, which depend on each other.</summary>
    public void RefreshLimitedPanels()
    {
        // Setting the same mission again redraws the row in place, so the group headings stay.
        foreach (var panel in _limitedPanels)
            panel.Set(panel.Mission);
        SetBadge();
    }

    private static void SetBadge(GameObject badge, Text text, bool hasNew, int waitingCount)
    {
        // New missions win over the count: with one new mission and 3 rewards waiting, the badge
        // shows the exclamation mark and not 3.
        if (hasNew)
            UIHelper.SetExclBadge(badge, text);
        else
            UIHelper.SetBadge(badge, text, waitingCount);
    }

    private static IEnumerable<Mission> Listed(MissionType type) =>
        OwnedMissions.FindAll(type).Where(mission => mission.IsVisible && mission.GroupType != MissionGroup.DailyReview);

    private void UpdatePages()
    {
        // The reply replaces the owned limited missions first, and ShowPages then reads them.
        Net.Instance.AddRequest(new LimitedMissions.FindRequest(), reply => OwnedLimitedMissions.Set(reply.Params), OnCancelled);
        SendThen(ShowPages);
    }

    private void ShowPages()
    {
        // The page methods only add panels, so without this a rebuild would show each mission
        // twice.
        Array.ForEach(Enum.GetValues<MissionType>(), ClearPage);
        SetBadge();
        SetNormalMissionPage();
        SetDailyMissionPage();
        SetLimitedPage();
        // Started once; later rebuilds find the routine and do not add a second loop.
        _refresh ??= Start(Refresh());
    }

    /// <summary>Shows what is known, and again after the synchronisation that follows, because it replaces the missions.</summary>
    private void OnCancelled()
    {
        // The cancel callback does not come through Next, so it has to check for itself that the
        // view still exists.
        if (!this.IsAlive())
            return;
        ShowPages();
        Next(ShowPages);
    }

    private void ShowReceipt(MissionPanel panel)
    {
        var mission = panel.Mission;
        mission.SetReadMark();
        panel.SetState();
        // A limited mission keeps its row, which SetState has just marked as received. Others
        // leave both the list and the page, which may now be empty and need its notice.
        if (mission.Type != MissionType.Limited)
        {
            GetMissionPanels(mission.Type).Remove(panel);
            panel.Object.Destroy();
            ShowEmptyNotice(mission.Type);
        }
        SetBadge();
        SoundFXHelper.Play("ItemGet");
        var message = $"{mission.DisplayName}\r\nの報酬として下記をプレゼントBoxに送りました。\r\n\r\n報酬 : {panel.RewardText}";
        MessageDialogController.Create(new MessageDialogParameter("報酬受け取り", message)
        {
            type = MessageDialogParameter.DialogType.Close,
            btnText = "閉じる",
            isNotifyParent = true,
        });
    }

    private void SetBadge()
    {
        SetBadge(_normalBadge, _normalCount, OwnedMissions.HasNew(MissionType.Normal), OwnedMissions.ReceiptWaitCount(MissionType.Normal));
        SetDailyMissionBadge();
        SetLimitedMissionBadge();
    }

    private void SetDailyMissionBadge() =>
        SetBadge(_dailyBadge, _dailyCount, OwnedMissions.HasNew(MissionType.Daily), OwnedMissions.ReceiptWaitCount(MissionType.Daily));

    private void SetLimitedMissionBadge() =>
        SetBadge(_limitedBadge, _limitedCount, OwnedLimitedMissions.HasNew(), OwnedLimitedMissions.ReceiptWaitCount());

    private void Next(Action action) => Net.Instance.Next(() =>
    {
        // Checked when the action is due and not when it is queued, because the view can be closed
        // in between.
        if (this.IsAlive())
            action();
    });

    /// <summary>
    /// Sends what callers have added to Net, so they have to add their requests first.
    /// </summary>
    private void SendThen(Action action)
    {
        Next(action);
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>Marks the missions of the tab being left as read.</summary>
    private void ChangeTab(Button? next)
    {
        foreach (var panel in GetMissionPanels(ActiveType))
        {
            panel.Mission.SetReadMark();
            panel.SetState();
        }
        MissionData.Instance.Save();
        SetBadge();
        // Changed last, because ActiveType has to name the tab being left while its panels are
        // marked.
        _activeTab = next ?? _activeTab;
    }

    private void ShowLimitedMission(bool isShown)
    {
        if (!isShown)
        {
            // Leaves the limited tab before its pair is removed, so that the active tab is one
            // that is still listed.
            if (ActiveType == MissionType.Limited)
                _activeTab = _tab.SetActive(Normal)!;
            _tab.tabContentsPairs.Remove(_limitedTab);
            _limitedTab.SetActive(false);
        }
        else if (!_tab.tabContentsPairs.Contains(_limitedTab))
        {
            // Goes to the end of the list and so gets index 2 again. The test above keeps repeated
            // calls from adding it twice.
            _tab.tabContentsPairs.Add(_limitedTab);
            _limitedTab.SetTabInteractable(true);
        }
    }

    /// <summary>
    /// True sorts after false, so the descending order puts completed missions at the top, and the
    /// order number decides within each half.
    /// </summary>
    private void SetNormalMissionPage() => SetMissionPage(
        MissionType.Normal,
        Listed(MissionType.Normal).OrderByDescending(mission => mission.IsCompleted).ThenBy(mission => mission.OrderNumber));

    private void SetDailyMissionPage() => SetMissionPage(MissionType.Daily, Listed(MissionType.Daily));

    private void SetMissionPage(MissionType type, IEnumerable<Mission> missions)
    {
        foreach (var mission in missions)
            AddPanel(mission, _page[GetTabIndex(type)]);
        ShowEmptyNotice(type);
    }

    private void SetLimitedPage()
    {
        var missions = OwnedLimitedMissions.GetValidBelongings();
        ShowLimitedMission(missions.Count > 0);
        LimitedGroupPanel? group = null;
        var (groupId, bannerId) = (0, 0);
        foreach (var mission in missions.OrderBy(mission => mission.EndedTime).ThenBy(mission => mission.OrderNumber))
        {
            // A heading starts whenever the group differs from the previous mission's, so the
            // missions of a group share one only while they are neighbours in this order.
            if (group is null || mission.GroupId != groupId)
            {
                // A banner is not repeated under successive headings. Banners 5, 5, 7 appear at
                // the first and third heading; with 5, none, 5 the ID is kept across the gap and
                // the banner appears once.
                var showsBanner = mission.Banner is { } banner && banner.id != bannerId;
                group = LimitedGroupPanel.Create(GetAsset<Template>("LimitedGroupPanelPrefab")!, mission, _page[Limited], showsBanner);
                (groupId, bannerId) = (mission.GroupId, mission.Banner?.id ?? bannerId);
            }
            AddPanel(mission, group.Object);
        }
    }

    private void AddPanel(IMission mission, GameObject parent) =>
        GetMissionPanels(mission.Type).Add(MissionPanel.Create(this, mission, parent, OnPressReceiveButton));

    /// <summary>
    /// Called for normal and daily missions only. The limited page needs no notice, since its tab
    /// is hidden when it has no missions.
    /// </summary>
    private void ShowEmptyNotice(MissionType type)
    {
        (type == MissionType.Daily ? _dailyEmptyNotice : _normalEmptyNotice).ActiveSelf = GetMissionPanels(type).Count == 0;
        _dailyPicture.ActiveSelf = _dailyPanels.Count > 0;
    }

    /// <summary>Destroys a page's panels and group headings.</summary>
    private void ClearPage(MissionType type)
    {
        // Walks over a copy, because destroying a child may change the collection.
        foreach (var child in _page[GetTabIndex(type)].Children.ToArray())
            child.Destroy();
        GetMissionPanels(type).Clear();
    }

    private IEnumerator<Wait> Refresh()
    {
        var pause = Wait.Seconds(RefreshInterval, Clock.Real);
        for (var step = 0; ; step++)
        {
            // The first check comes at step 5, about 10 seconds after the start, as the pages have
            // only just been built at step 0.
            if (step > 0 && step % RefreshesPerLimitedCheck == 0 && !_refreshedLimited && OwnedLimitedMissions.HasNew())
                ResetLimitedMissionPage();
            // Counts down from 24 hours. If the last change was 21:10:20 ago, 2:49:40 is left and
            // FormatTimeLeft gives 2時間50分. With 2:59 left it gives 3時間, because rounding up would
            // otherwise produce 60 minutes.
            var timeLeft = TimeSpan.FromDays(1) - ServerTime.Since(Player.DailyMissionChangedAt);
            if (Player.IsSpendDailyMission())
                ResetDairyMissionPage();
            else
                _description.Content = UIHelper.Format(_descriptionFormat, FormatTimeLeft(timeLeft));
            yield return pause;
        }
    }

    /// <summary>
    /// Empties the page at once and fills it after the request, so rows of the past day cannot be
    /// pressed in the meantime.
    /// </summary>
    private void ResetDairyMissionPage()
    {
        ClearPage(MissionType.Daily);
        DailyRollover.RunIfDue();
        SendThen(() =>
        {
            SetDailyMissionBadge();
            SetDailyMissionPage();
        });
    }

    private void ResetLimitedMissionPage()
    {
        _refreshedLimited = true;
        // Rebuilds from the missions already held, without a request, so the page is filled again
        // in the same step.
        ClearPage(MissionType.Limited);
        SetLimitedMissionBadge();
        SetLimitedPage();
    }
}
