namespace Orvane.Battles;

/// <summary>The master can pause the battle for all players.</summary>
public sealed partial class Battle
{
    /// <summary>True while the clock of a running battle is paused.</summary>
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

    /// <summary>Resumes the battle for all players.</summary>
    public void Resume()
    {
        SetTapEffect(true);
        NetplayMessageManager.Instance.ServeProperty(20);
        ResumeClocks();
    }

    /// <summary>Tap effects are off during a pause, and always off in power-saving mode.</summary>
    private static void SetTapEffect(bool on) =>
        TapEffect.Instance?.IsEnabled = on && !GameData.Instance.UserGameOption.ecoIsOn;

    private void ShowPause()
    {
        _battleTime.Pause();
        PopupController.Create<PausePopupController>(Parameter);
    }

    private void ResumeClocks()
    {
        if (IsPlay)
            _battleTime.Resume();
        TimeScaleManager.Resume();
    }

    private void OnReceivedClosePausePopup()
    {
        ResumeClocks();
        GetInstance<PausePopup>()?.GetController<PausePopupController>().OnClose();
    }
}
