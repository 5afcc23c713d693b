using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>The game over: after a defeat, the master either pays to continue or quits for all players.</summary>
/// <param name="battle">The battle screen.</param>
/// <param name="end">Restarted by a continue.</param>
/// <param name="bannerRoot">The parent of the game-over banner.</param>
internal sealed class ContinueFlow(Battle battle, BattleEnd end, GameObject bannerRoot)
{
    private const double GameOverDelay = 1.5;
    private const double GameOverDuration = 1;

    public void ListenToMessages() => battle.Listen(MessageKey.Continue, _ => OnReceivedContinue());

    /// <summary>Shows the game over, unless the chapter handles a defeat itself.</summary>
    public void Fail()
    {
        RootObject.GetInstance<PausePopup>()?.ClosePopup(notifyParent: false);
        battle.HideDefenseLineLifeLabel();
        if (!battle.Chapter.Form!.CanContinue)
            return;
        MusicHelper.PlayGameoverBGM();
        battle.Start(ShowGameOver(Netplay.Client.IsMaster ? OfferContinue : WaitForMaster));
    }

    /// <summary>Pays for a continue and restarts the wave once the server has confirmed the payment.</summary>
    public void Continue()
    {
        var player = GameData.Instance.Player;
        if (player.PricedCoin < Consts.RequiredPricedCoinToContinue)
            return;
        battle.Chapter.Continue();
        var isMaster = battle.Parameter.IsMasterClient;
        BattleData.Instance.SaveUnconfirmedContinue(CalculateRefund());
        Net.Instance
            .AddRequest(
                new ContinueRequest(Consts.RequiredPricedCoinToContinue, battle.Chapter) { IsMaster = isMaster },
                onCancel: BattleController.LeaveForTitle)
            .Next(() =>
            {
                player.SpendPricedCoin(Consts.RequiredPricedCoinToContinue);
                GameData.Instance.Save();
                NetplayMessageManager.Instance.ServeProperty(MessageKey.Continue);
                battle.Start(Revive());
            })
            .Request(Net.RequestingLevel.Must);
    }

    /// <summary>Resumes the battle on this client.</summary>
    public void ContinueForCommon()
    {
        MusicHelper.PlayBattleBGM(battle.Parameter.questParameter!);
        battle.ShowDefenseLineLifeLabel();
        end.StartJudging();
        battle.TimeScaleManager.Resume();
    }

    /// <summary>Restarts the current wave, removing all units except the ship.</summary>
    public void RetryWave()
    {
        battle.UnitManager.DestroyAll(exceptingDefenseLine: true);
        battle.BattleTime.Start(battle.WaveManager.WaveIndex);
        battle.WaveManager.Retry();
    }

    /// <summary>Makes all players leave the battle.</summary>
    public void Retire() => NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.Retire);

    private static void OfferContinue() =>
        PopupController.Create<GameOverPopupController>(new ControllerParameter { isUnasked = true });

    private void WaitForMaster() => MessageDialogController.Create(
        new MessageDialogParameter("ゲームオーバー", "ルームマスターにコンティニューするか確認中です。\n しばらくお待ちください")
        {
            btnText = "離脱する",
            onPushOkBtn = end.LeaveOthers,
            isUnasked = true,
        });

    private IEnumerator<Wait> ShowGameOver(Action then)
    {
        BattleData.Instance.GameOver();
        yield return Wait.Seconds(GameOverDelay, Clock.Real);
        var banner = battle.GetAsset<Template>("GameOverPrefab")!.Instantiate(bannerRoot);
        banner.Get<Animator>()!.Play("GameOver");
        yield return Wait.Seconds(GameOverDuration, Clock.Real);
        banner.Destroy();
        // After a lost connection, the error dialog is the only way on.
        if (Netplay.Client.IsInRoom)
            then();
    }

    /// <summary>The money that comes with a continue.</summary>
    private int CalculateRefund()
    {
        var energy = battle.Energy;
        var refund = Consts.ContinueIncreaseMoneyByInitialMoney ? energy.Status.initialMoney : Consts.ContinueIncreaseMoney;
        return Math.Min(refund, energy.Status.moneyCapacity - energy.Money);
    }

    /// <summary>Restarts the wave with the ship at full life.</summary>
    private IEnumerator<Wait> Revive()
    {
        yield return Wait.Frame;
        battle.UnitManager.DestroyParties(exceptingDefenseLine: true);
        BattleEnd.DestroyEnemyShots();

        var ship = DefenseLineUnit.Instance!;
        ship.IncreaseLife(ship.TotalLife - ship.Life);
        ship.Object.ActiveSelf = true;
        battle.SetDefenseLineLifeLabel(ship.Life, ship.TotalLife);

        var energy = battle.Energy;
        energy.IncreaseMoney(CalculateRefund(), Vector3.Zero);

        BattleData.Instance.Continue();
        battle.BattleTime.Start(battle.WaveManager.WaveIndex);
        energy.SetInitialBombRate(BattleData.Instance.BombChargeRate);
        energy.SetBeganBombChargeTime(energy.BombTime);
        energy.SyncBeganBombChargeTime();
        energy.SyncInitialBombRate();
        battle.WaveManager.Continue(battle.UnitManager);
        ContinueForCommon();
    }

    private void OnReceivedContinue()
    {
        if (PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is PopupController waiting)
        {
            waiting.Close(notifyParent: false);
            ContinueForCommon();
        }
        else
        {
            end.LeaveOthers();
        }
    }
}
