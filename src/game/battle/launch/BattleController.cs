using Orvane.Battles;

namespace Orvane;

/// <summary>Controller of the battle screen, and the entry point for every battle: solo or in a room, new or resumed.</summary>
public sealed class BattleController : AppController
{
    /// <summary>Seconds between the player's last tap and the loading overlay.</summary>
    private const double LoadingDelay = 0.75;

    public static string PrefabName => "Battle";

    protected override bool IsOneWay => true;

    /// <summary>Starts a new battle: notifies the server, then charges the master. The calling screen runs the coroutine.</summary>
    /// <param name="battleParam">The battle to start.</param>
    /// <param name="onCancel">Called if the server refuses the start, which ends the coroutine with nothing charged.</param>
    public static IEnumerator<Wait> Challenge(BattleParameter battleParam, Action? onCancel = null)
    {
        var chapter = battleParam.Chapter!;
        var form = chapter.Form!;
        var player = GameData.Instance.Player;
        chapter.Challenge();
        // From here on the battle's handshake deals with players who leave and with a lost connection.
        if (battleParam.battleMode == BattleMode.Multi)
            NetplayManager.Instance!.ClearHooks();

        if (battleParam.IsMasterClient)
        {
            BattleData.Set(battleParam);
            BattleData.Instance.SaveUnconfirmed();
        }

        // Calculated once, so that server and client agree on the price even if a campaign ends in between.
        var stamina = battleParam.IsMasterClient ? form.ConsumeAp : 0;
        bool? isStarted = null;
        Net.Instance
            .AddRequest(
                new StartRequest(chapter, player.ShipId, battleParam.IsMasterClient, isRestore: false, stamina),
                onCancel: () => isStarted = false)
            .Next(() => isStarted = true)
            .Request(Net.RequestingLevel.Must, LoadingType.None);
        yield return Wait.Until(() => isStarted is not null);
        if (isStarted == false)
        {
            BattleData.Instance.Remove(isClearInstance: true);
            onCancel?.Invoke();
            yield break;
        }

        if (battleParam.IsMasterClient)
        {
            BattleData.Instance.Confirm();
            player.Stamina.Value -= stamina;
            GameData.Instance.SpendItem(form.ConsumableItemType, form.ConsumableItemId, form.ConsumableItemCount);
            GameData.Instance.Save();
        }
        else
        {
            // A record left by an earlier battle would make this one start at that battle's wave.
            BattleData.Instance.Remove(isClearInstance: true);
        }

        yield return Wait.Seconds(LoadingDelay, Clock.Real);
        var isInRoom = Netplay.Client.IsConnected || battleParam.battleMode == BattleMode.Multi;
        LoadingPopupController.CreateTips(typeof(BattleController), isWaitingTap: !isInRoom, (_, _) => Open(battleParam, isInRoom));
    }

    /// <summary>Resumes the saved battle, solo and free of charge.</summary>
    /// <param name="refused">Called after the server has refused and the player has dismissed the error.</param>
    public static void Restore(Action? refused = null)
    {
        var battleParam = BattleData.Instance.GetParameter();
        var chapter = battleParam.Chapter!;
        chapter.Restore();
        Net.Instance
            .AddRequest(
                new StartRequest(chapter, GameData.Instance.Player.ShipId, battleParam.IsMasterClient, isRestore: true, stamina: 0),
                onCancel: refused)
            .Next(() =>
            {
                Netplay.Client.IsOffline = true;
                EnterRoom(() => Show(battleParam));
            })
            .Request(Net.RequestingLevel.Must);
    }

    /// <summary>Leaves a battle whose request was cancelled. The title synchronises, and offers to resume what can be resumed.</summary>
    public static void LeaveForTitle()
    {
        NetplayManager.Instance!.Disconnect();
        Create(ScreenNames.Title);
    }

    /// <summary>Missing cats or ship default to the chapter's fixed ones, or else to the player's own.</summary>
    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        var battle = (BattleParameter)parameter!;
        var form = battle.Chapter!.Form!;
        battle.sharedProperty ??= new();
        battle.sharedProperty.parties ??= new()
        {
            [0] = form.constantDeck.Length > 0 ? form.CreateDeckFromConstant() : GameData.Instance.Parties.Deck.Current,
        };
        battle.sharedProperty.ship ??= form.constantShip ?? GameData.Instance.Ships.Current;
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var battle = (BattleParameter)parameter!;
        var shared = battle.sharedProperty!;
        Party[] parties = [.. shared.parties!.Values.SelectMany(units => units).OfType<Party>()];
        if (battle.IsMasterClient)
            GameData.Instance.TreasurePowers.AddAssetToRequest(Asset.DependencyMode.WithChild);
        Assets.Form.AddToRequest<ShipForm>(shared.ship!.Id, Asset.DependencyMode.All);
        Assets.Form.AddToRequest<StatusEffectForm>(shared.statusEffects.Ids, Asset.DependencyMode.All);
        Assets.Form.AddToRequest<PartyForm>(parties.Select(party => party.Id), Asset.DependencyMode.All);
        Assets.Form.AddToRequest<BondBonusForm>(BondBonusForm.CalculateDeck(parties).Select(bond => bond.id), Asset.DependencyMode.All);

        var chapter = battle.Chapter!.Form!;
        Assets.Form.AddToRequest<ChapterForm>(chapter.id, Asset.DependencyMode.WithChild);
        Asset.AddToRequest(Asset.GetDependencies<ChapterForm>(chapter.id, [typeof(EnemySpecForm)]), Asset.DependencyMode.All);
        Assets.Form.AddToRequest<StageForm>(battle.questParameter!.Area?.id ?? 0, Asset.DependencyMode.WithChild);
        chapter.AddRewardToRequest();
        MusicHelper.AddBattleToRequest(battle.questParameter);
        AddAssetToRequestForPreload();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnAppear()
    {
        SoundCVHelper.Play("battleStart");
        Performance.Instance?.WasteEnergy(this);
        base.OnAppear();
    }

    public override void OnDisappear()
    {
        Game.Device.KeepAwake(false);
        Performance.Instance?.RestituteEnergy(this);
        base.OnDisappear();
    }

    /// <summary>The back key pauses. On a guest, who cannot pause, it asks whether to leave.</summary>
    public override void OnBackKey()
    {
        if (Netplay.Client.IsMaster)
            (rootObject as IBattle)?.OnPressPause();
        else
            (rootObject as Battle)?.OnPressLeave();
    }

    private static void Open(BattleParameter battleParam, bool isInRoom)
    {
        // Players in a room start together, so the overlay stays until the battle screen is ready.
        if (isInRoom)
            LoadingPopupController.Create(typeof(BattleController), null);
        else
            Netplay.Client.IsOffline = true;
        EnterRoom(() =>
        {
            Show(battleParam, isInRoom ? (_, _) => LoadingPopupController.Complete(typeof(BattleController)) : null);
            LoadingPopupController.Complete(typeof(BattleController));
        });
    }

    /// <summary>Every battle runs in a room. Creates an offline one unless the player is already in a room.</summary>
    private static void EnterRoom(Action entered) =>
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), Consts.MaxPlayerCountInMultiplay, _ => entered());

    private static void Show(BattleParameter battleParam, TransitionCallback? completed = null)
    {
        // A battle needs a lot of memory, so the bundles of closed screens are unloaded as it opens.
        Asset.IsForceUnloadNextTime = true;
        Create<BattleController>(battleParam, completed);
    }

    /// <summary>Requests the assets that every battle needs.</summary>
    public static void AddAssetToRequestForPreload()
    {
        string[] names = ["EnemySizeConstructions.asset", "effBossAppear.prefab",
            "battleStart.prefab", "SkillGoBall.prefab", "skillCutIn.prefab", "coin.prefab"];
        Asset.AddToRequest(names, Asset.DependencyMode.None);
        EffectAssetManager.AddEffectToRequest();
        FlipbookReference.AddBallsToRequest();
    }
}
