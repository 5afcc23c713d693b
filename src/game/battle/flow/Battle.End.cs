using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Judging, ending and leaving a battle. The master decides the outcome; each client runs the ending on its own.</summary>
public sealed partial class Battle
{
    private readonly BattleClear _battleClear = null!;

    private bool _over;
    private bool _success;

    /// <summary>Set while an outcome is being handled, so that repeated messages are ignored. A continue clears it.</summary>
    private bool _isEnding;
    private bool _masterClientSwitched;
    private bool _willQuit;

    /// <summary>True after a victory as well as a defeat.</summary>
    public bool IsGameOver => _over;
    public bool IsSuccess => _success;
    public bool IsPlay => _started && !_over && !_success;

    public void TryJudge()
    {
        if (!Netplay.Client.IsMaster || _over)
            return;
        // Losing the ship together with the last enemy counts as a defeat.
        if (DefenseLineUnit.Instance is not { Object.IsActive: true }
            || Consts.JudgeRemainingTime && _battleTime.TimeGauge.RemainingTime <= 0)
            FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        else if (_waveManager.WaveIsOver && _waveManager.RemainingWaveCount <= 0)
            FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
    }

    /// <summary>Ends the battle for all players.</summary>
    /// <param name="forceQuit">True to leave without offering a continue.</param>
    public void FinishBattle(bool success, bool forceQuit, bool isIgnoreOver)
    {
        if (_over && (!isIgnoreOver || _success))
            return;
        // Enemies stop updating once the clock is paused.
        EnemyUnit.RemoveDefeated();
        _over = true;
        _success = success;
        DestroyEnemyShots();
        _battleTime.Pause();
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, 15, success, forceQuit);
    }

    /// <summary>Leaves the battle screen. Repeated calls do nothing.</summary>
    public void Quit()
    {
        if (_willQuit)
            return;
        SetActiveUnitSpawnerGameObject(false);
        _battleTime.Resume();
        TimeScaleManager.Resume();
        MusicManager.ClearIntroLoopCoroutine();
        GetInstance<PausePopup>()?.GetController<PausePopupController>().OnClose();
        Chapter.Form!.OnQuitBattle(_masterClientSwitched);
        CalculatePartiesStatus(withAbilities: false);
        _willQuit = true;
    }

    private void OnReceivedFinishBattle(bool success, bool forceQuit)
    {
        // A victory cannot be overridden by a later message.
        if (_isEnding && (_success || !forceQuit))
            return;
        (_over, _success, _isEnding) = (true, success, true);
        if (!Parameter.IsMasterClient)
            Chapter = Chapter.Clone();
        Chapter.Form!.OnFinishedBattle(success, success ? Succeed : () => Fail(forceQuit));
    }

    private IEnumerator<Wait> JudgeCoroutin()
    {
        for (; !_over; TryJudge())
            yield return Wait.Frame;
    }

    private void Succeed() => _battleClear.TryShow(_treasureBoxEffectPosition ?? default);

    private static void DestroyEnemyShots()
    {
        foreach (var shot in Shot.Shots.Values.ToArray())
        {
            if (shot.Owner is EnemyUnit { IsDestroyed: false })
                shot.Destroy();
        }
    }
}
