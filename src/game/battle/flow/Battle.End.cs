using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>How a battle is judged, ended and left. Who leads it judges; every player's game goes through the end by itself.</summary>
public sealed partial class Battle
{
    private readonly BattleClear _battleClear = null!;

    private bool _over;
    private bool _success;

    /// <summary>The outcome is being handled; the same word again changes nothing. A continue makes room for the next one.</summary>
    private bool _isEnding;
    private bool _masterClientSwitched;
    private bool _willQuit;

    /// <summary>Also after a victory.</summary>
    public bool IsGameOver => _over;
    public bool IsSuccess => _success;
    public bool IsPlay => _started && !_over && !_success;

    public void TryJudge()
    {
        if (!Netplay.Client.IsMaster || _over)
            return;
        // Who loses the ship with the last enemy has lost.
        if (DefenseLineUnit.Instance is not { Object.IsActive: true } || Consts.JudgeRemainingTime && _battleTime.TimeGauge.RemainingTime <= 0)
            FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        else if (_waveManager.WaveIsOver && _waveManager.RemainingWaveCount <= 0)
            FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
    }

    /// <summary>Ends the battle for all players.</summary>
    /// <param name="forceQuit">Nobody is asked whether he wants to go on.</param>
    public void FinishBattle(bool success, bool forceQuit, bool isIgnoreOver)
    {
        if (_over && (!isIgnoreOver || _success))
            return;
        // Nobody moves any more once the clock stands.
        EnemyUnit.EndBeaten();
        _over = true;
        _success = success;
        DestroyEnemyShots();
        _battleTime.Pause();
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, 15, success, forceQuit);
    }

    /// <summary>Leaves the screen, once.</summary>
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
        // Whoever has won has won, whatever is said afterwards.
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
