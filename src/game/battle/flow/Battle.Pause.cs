namespace Orvane.Battles;

/// <summary>Who leads the battle can pause it for everybody.</summary>
public sealed partial class Battle
{
    /// <summary>The clock stands still in a battle that is being fought.</summary>
    public bool IsPause => _battleTime.IsPause && IsPlay;

    private bool CanPauseBattle => Chapter.Form!.CanPauseBattle;

    public void OnPressPause()
    {
        if (!IsPlay || !CanPauseBattle || GetInstance<PausePopup>() is not null)
            return;
        SetTapEffect(false);
        ShowPause();
        NetplayMessageManager.Instance.ServeProperty(19);
    }

    /// <summary>Lets everybody fight on.</summary>
    public void Resume()
    {
        SetTapEffect(true);
        NetplayMessageManager.Instance.ServeProperty(20);
        GoOnAfterPause();
    }

    /// <summary>Touches don't sparkle over a paused battle; for players who save energy they never do.</summary>
    private static void SetTapEffect(bool on) =>
        TapEffect.Instance?.IsEnabled = on && !GameData.Instance.UserGameOption.ecoIsOn;

    private void ShowPause()
    {
        _battleTime.Pause();
        PopupController.Create<PausePopupController>(Parameter);
    }

    private void GoOnAfterPause()
    {
        if (IsPlay)
            _battleTime.Resume();
        TimeScaleManager.Resume();
    }

    private void OnReceivedClosePausePopup()
    {
        GoOnAfterPause();
        GetInstance<PausePopup>()?.GetController<PausePopupController>().OnClose();
    }
}
