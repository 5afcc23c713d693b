namespace Orvane.Battles;

/// <summary>Shows the elapsed time and the grades that can still be earned.</summary>
public sealed class PausePopup : RootObject
{
    private readonly Text _nameText = null!;
    private readonly Text _battleTimeText = null!;
    private readonly Text _bestTime = null!;
    private readonly PauseTimeGauge _timeGauge = null!;
    private readonly PauseStarPanel[] _starPanels = null!;
    private readonly GameObject _restartButton = null!;
    private readonly GameObject _quitButton = null!;
    private readonly GameObject _guestNotice = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var battle = Battle.Instance;
        var chapter = battle.Chapter;
        var times = chapter.Form!.gradeClearTimes;
        SetElapsedTime(battle.BattleTime, times);
        for (var i = 0; i < _starPanels.Length && i + 1 < times.Length; i++)
            _starPanels[i].SetPauseStar(i, times[i + 1], _timeGauge.IsAchievable(i));
        QuestHelper.SetChapterName(_nameText, chapter);
        // A guest fights in the host's chapter.
        QuestHelper.SetBestTime(_bestTime, Netplay.Client.IsMaster ? chapter : chapter.Form.Belonging);
        _restartButton.ActiveSelf = _quitButton.ActiveSelf = Netplay.Client.IsMaster;
        _guestNotice.ActiveSelf = !Netplay.Client.IsMaster;
        battle.TimeScaleManager.Pause();
        base.WillAppear(parameter, completion);
    }

    public void OnPressRestart()
    {
        Battle.Instance.Resume();
        ClosePopup(notifyParent: false);
    }

    public void OnPressQuit() => CommonPopupController.Ask(
        "リタイア", "本当にリタイアしてもよろしいですか？", "リタイア", Battle.Instance.OnPressQuit, "キャンセル", type: ButtonType.RiskIcon);

    internal static string FormatTime(float seconds) =>
        UIHelper.TimeFormat(seconds, isMilliSecond: true, isZeroPadding: true, isEmptyIfZero: false);

    private void SetElapsedTime(BattleTime time, int[] gradeClearTimes)
    {
        _battleTimeText.Content = FormatTime(time.ElapsedTime);
        _timeGauge.ElapsedTime = time.ElapsedTime;
        _timeGauge.SetGradeClearTimes(gradeClearTimes);
        _timeGauge.SetTime();
    }
}
