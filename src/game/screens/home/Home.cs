using Orvane.Users;

namespace Orvane.Homes;

/// <summary>The home screen's view: guide, badges and banners. The world pages are in Home.Worlds.cs.</summary>
public sealed partial class Home : RootObject
{
    private const double BadgeInterval = 15;

    /// <summary>The current island, for the tutorial to point at.</summary>
    public readonly BoxCollider tutorialTapArea = null!;

    private readonly GameObject _presentBadge = null!;
    private readonly Text _presentBadgeText = null!;
    private readonly GameObject _missionBadge = null!;
    private readonly Text _missionBadgeText = null!;
    private readonly GameObject _limitedMissionLabel = null!;
    private readonly GameObject _informationBadge = null!;
    private readonly GameObject _storyBadge = null!;
    private readonly DrRezo _drRezo = null!;
    private readonly GameObject _bannerPage = null!;
    private readonly AutoScrollPage _bannerScrollPage = null!;
    private readonly AdventBannerPanel _adventBannerPanel = null!;
    private IReadOnlyList<BannerForm> _banners = [];
    private DateTime _bannersShownOn;
    private QuestParameter _param = null!;
    private Action? _onPressDrRezo;
    private bool? _isAsleep;
    private Routine? _badges;

    /// <summary>Whether the popup of the daily login bonus is open.</summary>
    public bool isShowingLoginBonusPopup => LoginChain.IsShowingLoginBonusPopup;

    public LoginChain LoginChain { get; } = new();

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as QuestParameter ?? new NormalQuestParameter();
        _drRezo.Object.ActiveSelf = _param.visibleDrRezo;
        if (_param.visibleDrRezo)
        {
            _drRezo.Create();
            SetDrRezo();
            SetBadge();
        }
        SetWorldView();
        ShowBanners();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        if (_param.visibleDrRezo)
            _badges = Start(RefreshBadges());
        Start(RunLoginChain());
        base.Appear();
    }

    public override void Disappear()
    {
        _badges?.Stop();
        Net.Instance.StopRequestCoroutine();
        base.Disappear();
    }

    /// <summary>Refreshes the badges of the side buttons.</summary>
    public void SetBadge()
    {
        var data = GameData.Instance;
        UIHelper.SetBadge(_presentBadge, _presentBadgeText, data.Presents.ReceivableCount);
        var (missions, limited) = (MissionData.Instance.Missions, MissionData.Instance.LimitedMissions);
        _limitedMissionLabel.ActiveSelf = limited.HasValid();
        if (missions.HasNew() || limited.HasNew() || data.Player.IsSpendDailyMission())
            UIHelper.SetExclBadge(_missionBadge, _missionBadgeText);
        else
            UIHelper.SetBadge(_missionBadge, _missionBadgeText, missions.ReceiptWaitCount() + limited.ReceiptWaitCount());
        _informationBadge.ActiveSelf = !data.Player.InformationChecked;
        _storyBadge.ActiveSelf = SeasonEvent.IsAprilFool() && SeasonEvent.IsUnreadAprilStory();
    }

    /// <summary>On April 1 the guide sleeps and a tap opens a story. On other days the guide talks.</summary>
    public void SetDrRezo()
    {
        // Called periodically to catch midnight, so it must not interrupt the guide when nothing changed.
        if (_isAsleep == SeasonEvent.IsAprilFool())
            return;
        _isAsleep = SeasonEvent.IsAprilFool();
        if (_isAsleep == true)
        {
            _drRezo.StopTalk();
            _drRezo.Play(new FlipbookAnimation.AnimationParameter("sleep", loop: true));
            _onPressDrRezo = () => AprilStory.Offer(_param);
        }
        else
        {
            _drRezo.PlayDefalt();
            _drRezo.Talk();
            _onPressDrRezo = _drRezo.PlayCV;
        }
        _drRezo.EnableButton();
    }

    /// <summary>
    /// Home can appear beneath the menu, which would receive the notices that advance the chain. If another dialog receives one, the chain
    /// goes on as soon as home is in front again.
    /// </summary>
    private IEnumerator<Wait> RunLoginChain()
    {
        while (!Controller.IsUndisturbed)
            yield return Wait.Frame;
        LoginChain.Begin();
        while (true)
        {
            yield return Wait.While(() => !LoginChain.IsWaiting || !Controller.IsUndisturbed);
            LoginChain.Continue();
        }
    }

    private IEnumerator<Wait> RefreshBadges()
    {
        var repliedOn = DateTime.MinValue;
        while (true)
        {
            // The queue drops this request when an exchange that is under way ends, or when its own fails. It is then sent again.
            yield return Wait.While(() => Net.Instance.IsRequesting || Net.Instance.UnansweredError is not null);
            if (repliedOn != ServerTime.Now.Date)
            {
                OfferRefresh.AddRequestsIfDue();
                Net.Instance.AddRequest(new HomeRequest(), reply =>
                {
                    repliedOn = ServerTime.Now.Date;
                    GameData.Instance.Player.InformationChecked &= reply.InformationChecked;
                }).Request(Net.RequestingLevel.Should, LoadingType.Loading);
                yield return Wait.While(() => Net.Instance.IsRequesting);
            }
            yield return Wait.Seconds(1);
            SetBadge();
            SetDrRezo();
            ShowBanners();
            // What a new day brings needs requests that insist on a reply, so not while the server is silent.
            if (repliedOn == ServerTime.Now.Date)
            {
                RefreshEvents();
                if (Controller.IsUndisturbed && LoginChain.IsOver && LoginChain.BegunOn != repliedOn)
                    LoginChain.Begin();
            }
            yield return Wait.Seconds(BadgeInterval);
        }
    }

    private void ShowBanners()
    {
        // They also show how many days are left.
        var today = ServerTime.Now.Date;
        if (_bannersShownOn == today && _banners.SequenceEqual(HomeBanner.Current))
            return;
        (_banners, _bannersShownOn) = (HomeBanner.Current, today);
        _bannerPage.DestroyChildren();
        foreach (var banner in _banners)
            HomeBannerPanel.Create(banner, _bannerPage, panel => panel.Form.OnPress());
        _bannerScrollPage.Resize();
    }

    private void OnPressDrRezo() => _onPressDrRezo?.Invoke();

    private void OnPressPresentList() => PopupController.Create<PresentListController>();

    private void OnPressInformationButton() => PopupController.Create<InformationPopupController>();

    private void OnPressMissionButton(int missionType) =>
        PopupController.Create<MissionSelectController>(new MissionSelectParameter((MissionType)missionType));

    private void OnPressMultiRoomButton() => PopupController.Create<RoomFindController>();
}
