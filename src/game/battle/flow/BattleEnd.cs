using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Judges, ends and leaves a battle. The master decides the outcome; each client runs the ending on its own.</summary>
/// <param name="battle">The battle screen.</param>
/// <param name="succeed">Starts the victory sequence.</param>
/// <param name="fail">Starts the game-over sequence.</param>
internal sealed class BattleEnd(Battle battle, Action succeed, Action fail)
{
    /// <summary>Set while an outcome is being handled, so that repeated messages are ignored.</summary>
    private bool _isEnding;
    private bool _masterClientSwitched;
    private bool _willQuit;

    /// <summary>The latest question whether to leave, which may have been answered.</summary>
    private IController? _leaveQuestion;

    /// <summary>True after a victory or a defeat, and while the battle is being left.</summary>
    public bool IsOver { get; private set; }
    public bool IsSuccess { get; private set; }

    public static void DestroyEnemyShots()
    {
        foreach (var shot in Shot.Shots.Values.ToArray())
        {
            if (shot.Owner is EnemyUnit { IsDestroyed: false })
                shot.Destroy();
        }
    }

    public void ListenToMessages()
    {
        battle.Listen(MessageKey.FinishBattle, values => OnReceivedFinishBattle((bool)values[0]!, (bool)values[1]!));
        battle.Listen(MessageKey.Retire, _ => OnReceivedRetire());
        battle.Listen(MessageKey.ShowMultiResult, _ => OnReceivedShowMultiResult());
    }

    /// <summary>Clears a previous outcome and judges once per frame until the battle is over.</summary>
    public void StartJudging()
    {
        (IsOver, IsSuccess, _isEnding) = (false, false, false);
        battle.Start(JudgeCoroutin());
    }

    public void TryJudge()
    {
        if (!Netplay.Client.IsMaster || IsOver)
            return;
        var isTimeUp = Consts.JudgeRemainingTime && battle.BattleTime.TimeGauge.RemainingTime <= 0;
        // Losing the ship together with the last enemy counts as a defeat.
        if (DefenseLineUnit.Instance is not { Object.IsActive: true } || isTimeUp)
            FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        else if (battle.WaveManager is { WaveIsOver: true, RemainingWaveCount: <= 0 })
            FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
    }

    /// <summary>Ends the battle for all players.</summary>
    /// <param name="success">Whether the battle is won.</param>
    /// <param name="forceQuit">True to leave without offering a continue.</param>
    /// <param name="isIgnoreOver">True to end a battle that is already lost.</param>
    public void FinishBattle(bool success, bool forceQuit, bool isIgnoreOver)
    {
        if (IsOver && (!isIgnoreOver || IsSuccess))
            return;
        // Enemies stop updating once the clock is paused.
        EnemyUnit.RemoveDefeated();
        (IsOver, IsSuccess) = (true, success);
        DestroyEnemyShots();
        battle.BattleTime.Pause(PauseCause.BattleEnd);
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.FinishBattle, success, forceQuit);
    }

    /// <summary>
    /// Leaves the battle screen. The battle is over at once, although it stays on show until the next screen has loaded. Repeated calls
    /// do nothing.
    /// </summary>
    public void Quit()
    {
        if (_willQuit)
            return;
        IsOver = _willQuit = true;
        battle.SetActiveUnitSpawnerGameObject(false);
        battle.BattleTime.Resume(PauseCause.BattleEnd);
        battle.TimeScaleManager.Resume();
        MusicManager.ClearIntroLoopCoroutine();
        PauseFlow.ClosePopup();
        PauseFlow.SetTapEffect(true);
        battle.Chapter.Form!.OnQuitBattle(_masterClientSwitched);
        battle.CalculatePartiesStatus(withAbilities: false);
    }

    /// <summary>Asks a guest whether to leave. The battle goes on meanwhile.</summary>
    public void AskToLeaveOthers()
    {
        if (!battle.IsPlay)
            return;
        CommonPopupController.Ask(
            "離脱", "離脱すると、ごほうびを受け取れません。\nよろしいですか？", "離脱する", LeaveOthers, "キャンセル", type: ButtonType.RiskIcon);
        _leaveQuestion = PrefabControllerActivator.SharedInstance.ControllerStack.Peek();
    }

    /// <summary>Closes that question, because the popup that follows offers to leave as well.</summary>
    public void StopAskingToLeave()
    {
        if (PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is PopupController top && top == _leaveQuestion)
            top.Close(notifyParent: false);
    }

    /// <summary>Leaves the battle on this client only. Does nothing after a victory, which stands.</summary>
    public void LeaveOthers()
    {
        if (IsSuccess)
            return;
        battle.Parameter.HasLeftOthers = true;
        Quit();
    }

    /// <summary>The battle cannot go on without its original master, so each client leaves.</summary>
    public void OnMasterClientSwitched()
    {
        if (IsSuccess)
            return;
        _masterClientSwitched = true;
        OnReceivedFinishBattle(success: false, forceQuit: true);
    }

    /// <summary>Stops the battle and leaves it after an error dialog. A battle that is already won goes on to its result.</summary>
    public void OnConnectionFail()
    {
        if (IsSuccess || _willQuit)
            return;
        IsOver = true;
        PopupHelper.PopupBattleConnectionError(Quit);
    }

    private void OnReceivedFinishBattle(bool success, bool forceQuit)
    {
        // A later message overrides neither leaving nor a victory.
        if (_willQuit || _isEnding && (IsSuccess || !forceQuit))
            return;
        (IsOver, IsSuccess, _isEnding) = (true, success, true);
        if (!battle.Parameter.IsMasterClient)
            battle.Chapter = battle.Chapter.Clone();
        battle.Chapter.Form!.OnFinishedBattle(success, success ? succeed : forceQuit ? Quit : fail);
    }

    private void OnReceivedShowMultiResult()
    {
        if (PrefabControllerActivator.SharedInstance.CurrentRootController == battle.Controller)
            MusicManager.Stop();
    }

    private IEnumerator<Wait> JudgeCoroutin()
    {
        for (; !IsOver; TryJudge())
            yield return Wait.Frame;
    }

    private void OnReceivedRetire() => Quit();
}
