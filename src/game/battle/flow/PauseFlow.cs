namespace Orvane.Battles;

/// <summary>Pauses and resumes the battle for all players. Only the master can pause.</summary>
internal sealed class PauseFlow(Battle battle, BattleEnd end)
{
    /// <summary>Tap effects are off during a pause, and always off in power-saving mode.</summary>
    public static void SetTapEffect(bool on) => TapEffect.Instance?.IsEnabled = on && !GameData.Instance.UserGameOption.ecoIsOn;

    /// <summary>Closes the popup, also if an earlier one is still closing below it.</summary>
    public static void ClosePopup()
    {
        foreach (var popup in PrefabControllerActivator.SharedInstance.ControllerStack.OfType<PausePopupController>())
            popup.OnClose();
    }

    public void ListenToMessages()
    {
        battle.Listen(MessageKey.ShowPausePopup, _ => OnReceivedShowPausePopup());
        battle.Listen(MessageKey.ClosePausePopup, _ => OnReceivedClosePausePopup());
    }

    public void Pause()
    {
        if (!battle.IsPlay || !battle.Chapter.Form!.CanPauseBattle || RootObject.GetInstance<PausePopup>() is not null)
            return;
        SetTapEffect(false);
        ShowPopup();
        NetplayMessageManager.Instance.ServeProperty(MessageKey.ShowPausePopup);
    }

    public void Resume()
    {
        SetTapEffect(true);
        NetplayMessageManager.Instance.ServeProperty(MessageKey.ClosePausePopup);
        ResumeClocks();
    }

    private void OnReceivedShowPausePopup()
    {
        end.StopAskingToLeave();
        ShowPopup();
    }

    private void OnReceivedClosePausePopup()
    {
        ResumeClocks();
        ClosePopup();
    }

    private void ShowPopup()
    {
        battle.BattleTime.Pause(PauseCause.PausePopup);
        PopupController.Create<PausePopupController>(battle.Parameter);
    }

    private void ResumeClocks()
    {
        if (battle.IsPlay)
            battle.BattleTime.Resume(PauseCause.PausePopup);
        battle.TimeScaleManager.Resume();
    }
}
