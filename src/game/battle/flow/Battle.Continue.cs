/*
 * Takes a lost battle from the game-over display to a restarted wave or an exit. Fail runs the
 * display, which ends in a popup on the master and a waiting dialog on a guest. Continue charges
 * the master, and its success callback starts Revive, which restores the ship, money and wave
 * before calling ContinueForCommon. A guest passes from OnReceivedContinue straight to
 * ContinueForCommon, which clears the outcome flags shared with the judging code.
 */
using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>After a defeat, the master either pays to continue or quits for all players.</summary>
public sealed partial class Battle
{
    private const double GameOverDelay = 1.5;
    private const double GameOverDuration = 1;

    public void Continue()
    {
        var player = GameData.Instance.Player;
        // Checked against the local balance, which is reduced only in the success callback, so a
        // failed request costs no coins here.
        if (player.PricedCoin < Consts.RequiredPricedCoinToContinue)
            return;
        Chapter.Continue();
        Net.Instance
            .AddRequest(new ContinueRequest(Consts.RequiredPricedCoinToContinue, Chapter) { IsMaster = Parameter.IsMasterClient })
            .Next(() =>
            {
                player.SpendPricedCoin(Consts.RequiredPricedCoinToContinue);
                GameData.Instance.Save();
                // Guests resume only after the payment has succeeded.
                NetplayMessageManager.Instance.ServeProperty(21);
                Start(Revive());
            })
            .Request(Net.RequestingLevel.Must);
    }

    /// <summary>Resumes the battle on this client.</summary>
    public void ContinueForCommon()
    {
        MusicHelper.PlayBattleBGM(Parameter.questParameter!);
        (_over, _success, _isEnding) = (false, false, false);
        // The flags must be cleared first: JudgeCoroutin loops only while _over is false and would
        // end at once.
        Start(JudgeCoroutin());
        TimeScaleManager.Resume();
    }

    /// <summary>Restarts the current wave, removing all units except the ship.</summary>
    public void RetryWave()
    {
        unitManager.DestroyAll(exceptingDefenseLine: true);
        _battleTime.Start(_waveManager.WaveIndex);
        _waveManager.Retry();
    }

    /// <summary>Makes all players leave the battle.</summary>
    public void OnPressQuit()
    {
        SetTapEffect(true);
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, 22);
    }

    /// <summary>
    /// A forced quit skips the display. If the chapter allows no continue, nothing is shown or
    /// asked here.
    /// </summary>
    private void Fail(bool forceQuit)
    {
        if (forceQuit)
        {
            Quit();
            return;
        }
        GetInstance<PausePopup>()?.ClosePopup(notifyParent: false);
        _defenseLineLifeLabel.Hide();
        if (!Chapter.Form!.CanContinue)
            return;
        MusicHelper.PlayGameoverBGM();
        Start(ShowGameOver(Netplay.Client.IsMaster ? AskToContinue : WaitForMaster));
    }

    /// <summary>
    /// Both waits use the real clock, so the callback runs about 2.5 seconds (1.5 + 1) after the
    /// start.
    /// </summary>
    private IEnumerator<Wait> ShowGameOver(Action then)
    {
        BattleData.Instance.GameOver();
        yield return Wait.Seconds(GameOverDelay, Clock.Real);
        var show = GetAsset<Template>("GameOverPrefab")!.Instantiate(_animationUiRoot);
        show.Get<Animator>()!.Play("GameOver");
        yield return Wait.Seconds(GameOverDuration, Clock.Real);
        show.Destroy();
        then();
    }

    private static void AskToContinue() => PopupController.Create<GameOverPopupController>();

    private void WaitForMaster() => MessageDialogController.Create(
        new MessageDialogParameter("ゲームオーバー", "ルームマスターにコンティニューするか確認中です。\n しばらくお待ちください")
        {
            btnText = "離脱する",
            onPushOkBtn = Quit,
        });

    /// <summary>Restarts the wave with the ship at full life.</summary>
    private IEnumerator<Wait> Revive()
    {
        yield return Wait.Frame;
        unitManager.DestroyParties(exceptingDefenseLine: true);
        DestroyEnemyShots();

        var ship = DefenseLineUnit.Instance!;
        ship.IncreaseLife(ship.TotalLife - ship.Life);
        ship.Object.ActiveSelf = true;
        SetDefenseLineLifeLabel(ship.Life, ship.TotalLife);
        ShowDefenseLineLifeLabel();

        var status = energy.Status;
        var refund = Consts.ContinueIncreaseMoneyByInitialMoney ? status.initialMoney : Consts.ContinueIncreaseMoney;
        // Capped at the free capacity: with 80 of 100 held, a refund of 50 adds only 20.
        IncreaseMoney(Math.Min(refund, status.moneyCapacity - energy.Money), Vector3.Zero);

        BattleData.Instance.Continue();
        _battleTime.Start(_waveManager.WaveIndex);
        _waveManager.Continue(unitManager);
        // Must come last, because TryJudge counts an inactive ship or, where time is judged, an
        // expired gauge as a defeat and would end the battle again.
        ContinueForCommon();
    }

    /// <summary>
    /// Resumes only if a popup, such as the waiting dialog, is on top of the stack; a client
    /// showing anything else leaves the battle.
    /// </summary>
    private void OnReceivedContinue()
    {
        if (PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is PopupController waiting)
        {
            waiting.Close(notifyParent: false);
            ContinueForCommon();
        }
        else
        {
            Quit();
        }
    }
}
