using Orvane.Users;

namespace Orvane;

/// <summary>
/// The title screen. It finds or creates the account, downloads the common battle assets, synchronises the player's data and
/// offers to resume an interrupted battle, result or gacha.
/// </summary>
public sealed class TitleController : AppController
{
    private static readonly string[] TitleCalls = ["rodividadu_35", "rodividadu_36"];

    private bool _checkedBattle;
    private bool _checkedResult;

    public static string PrefabName => "Title";

    /// <summary>Whether the player can start the game.</summary>
    public bool LoadingCompleted => _checkedBattle && _checkedResult;

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new TitleParameter
        {
            restriction = Tutorial.Enabled ? TitleParameter.Restriction.TapToStartOnly : TitleParameter.Restriction.None,
        };
        PrefabControllerActivator.SharedInstance.ControllerStack.Push(this);
        TapEffect.Instance?.CameraOn();
        TapEffect.Instance?.IsEnabled = !GameData.Exists || !GameData.Instance.UserGameOption.ecoIsOn;
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnAppear()
    {
        SoundFXHelper.ClearCache();
        SoundCVHelper.ClearCache();
        MusicManager.PlayOnLocal("title", loop: true);
        TitleCallCV();
        AccountCheck.Run(this, SignIn);
        base.OnAppear();
    }

    private void SignIn()
    {
        if (!AccountData.Instance.IsUsable)
        {
            GameSocialSignUp();
            return;
        }
        var playerId = "";
        Net.Instance.AddRequest(new FindRequest(), reply => playerId = reply.User.Id);
        SendThen(new PingRequest(), () => Continue(playerId));
    }

    /// <summary>
    /// Goes on with the download. If the account's record was exchanged by hand, the other saved data belongs to the former player and is
    /// discarded. The game then restarts, because it already uses that player's options.
    /// </summary>
    private void Continue(string playerId)
    {
        if (GameData.Instance.Player.Id is { Length: > 0 } saved && saved != playerId)
        {
            LocalPlayer.Forget();
            Restart();
            return;
        }
        LoadAssetBundle(isFirst: false);
    }

    public override void OnBackKey() =>
        CommonPopupController.Ask("確認", "ゲームを終了しますか？", "はい", Game.Quit);

    public void OnPressPrototypeBtn()
    {
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        PrefabControllerActivator.SharedInstance.Replace<Prototype.TitleController>(null, null);
    }

    private void TitleCallCV() =>
        SoundCVManager.PlayOnLocal(TitleCalls[Game.Random.Next(TitleCalls.Length)], forced: true, loop: false, delay: 2);

    /// <summary>The title cannot become ready without its requests, so cancelling one starts over.</summary>
    private static void Restart() => RestartApplication(cacheClear: false);

    private static void SendThen(Nets.Request request, Action next)
    {
        Net.Instance.AddRequest(request, onCancel: Restart);
        Send(next);
    }

    private static void Send(Action next)
    {
        Net.Instance.Next(next);
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading, isRetryLimited: true);
    }

    /// <summary>Recovers the account linked to the games service, or creates a new one.</summary>
    private void GameSocialSignUp()
    {
        var social = GameSocial.Instance;
        var timeout = Start(social.CheckTimeoutCoroutine());
        social.Authenticate(isSignedIn =>
        {
            timeout.Stop();
            if (!isSignedIn)
            {
                SignUp();
                return;
            }
            Net.Instance.AddRequest(new GameSocials.FindRequest(social.GetPlatformId()), TakeOver, Restart);
            Send(() =>
            {
                if (AccountData.Instance.secret.Length == 0)
                    SignUp();
                else
                    StartWithAccount(isFirst: false);
            });
        });
    }

    private static void TakeOver(GameSocials.FindResponse reply)
    {
        if (!reply.exist)
            return;
        Game.Current.Log.Info("platform user_id find and take over");
        GameSocial.Instance.SetDisable(false);
        AccountData.Instance.SetEncryptedSecret(reply.secret);
        GameData.Instance.FirstViewEnable = false;
        GameData.Instance.Save();
    }

    private void SignUp()
    {
        GameSocial.Instance.SetDisable(true);
        Net.Instance.AddRequest(new SignUpRequest(), reply => AccountData.Instance.SetEncryptedSecret(reply.secret), Restart);
        Send(() => StartWithAccount(isFirst: true));
    }

    private void StartWithAccount(bool isFirst)
    {
        AccountData.Instance.Save();
        LoadAssetBundle(isFirst);
    }

    /// <summary>Downloads the assets common to all battles in advance. They are loaded on use.</summary>
    private void LoadAssetBundle(bool isFirst)
    {
        LoadingPopupParameter.UseFirstLoading = isFirst;
        BattleController.AddAssetToRequestForPreload();
        Assets.Form.AddToRequest<ScenarioForm>(Consts.TutorialScenarioId, Asset.DependencyMode.All);
        MusicHelper.AddBattleToRequest(QuestType.Others, -1);
        LoadingPopupController.CreateImmediately(GetType(), Fetch, null, LoadingType.None);

        void Fetch(IControllerTransitionStatus status, IController? overlay) =>
            Asset.Request(Synchronize, dontShowLoading: false, GetType());
    }

    private void Synchronize()
    {
        Asset.Unload(GetType());
        // A dialog that was pressed before the records were loaded has looked up its sound in empty tables.
        SoundFXHelper.ClearCache();
        SoundCVHelper.ClearCache();
        Net.Instance.Next(() =>
        {
            LoadingPopupParameter.UseFirstLoading = false;
            LoadingPopupController.Complete(GetType());
            GameData.Instance.Save();
            PushNotification.Instance.Initialize();
            BattleData.Recover();
            Battles.BattleVictory.Recover();
            CheckNext();
        });
        AppNet.Synchronize(onCancel: Restart);
        // The game has nothing else to do while the server works on the reply.
        HomeController.Preload();
    }

    /// <summary>Shows one resume dialog at a time. If resuming fails, the same dialog is shown again.</summary>
    private void CheckNext()
    {
        _checkedBattle = _checkedBattle || CheckBattle();
        _checkedResult = _checkedResult || _checkedBattle && CheckResult();
        if (LoadingCompleted)
            CheckGachaResult();
    }

    // Each check returns true when it has no dialog to show.
    private bool CheckBattle()
    {
        var battle = BattleData.Instance;
        if (!battle.Exists())
            return true;
        if (!battle.IsValid())
        {
            battle.Remove(isClearInstance: true);
            return true;
        }
        return !battle.Chapter!.Form!.IsAlertWhenBattleDataExist || AskToResume(
            "バトル再開", "前回強制終了した中断データがあります。\nバトルを再開しますか？\nキャンセルすると中断データは破棄されます",
            CancelBattle, "再開する", () => BattleController.Restore(refused: CheckNext));
    }

    private bool CheckResult()
    {
        var result = ResultData.Instance;
        if (!result.Exists())
            return true;
        if (!result.IsValid())
        {
            result.Remove();
            return true;
        }
        return AskToResume(
            "バトル結果再表示", "表示が完了していないバトル結果があります。\nバトル結果を再表示しますか？",
            CancelResult, "再表示する", () => Create<ResultTopController>(result.GetParameter()));
    }

    private void CheckGachaResult()
    {
        var result = GachaResultData.Instance;
        if (result.IsPending)
        {
            result.Recover(CheckGachaResult);
        }
        else if (result.Exists())
        {
            AskToResume(
                "ガチャ結果再表示", "表示が完了していないガチャ結果があります。\nガチャ結果を再表示しますか？", CancelGahcaResult,
                "再表示する", () => GachaAnimationSceneController.Create<GachaAnimationSceneController>(result.GetParameter()));
        }
    }

    private void CancelBattle()
    {
        BattleData.Instance.Remove(isClearInstance: true);
        _checkedBattle = true;
        CheckNext();
    }

    private void CancelResult()
    {
        ResultData.Instance.Remove();
        _checkedResult = true;
        CheckNext();
    }

    private void CancelGahcaResult() => GachaResultData.Instance.Remove();

    private static bool AskToResume(string title, string message, Action cancel, string resumeText, Action resume)
    {
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = title,
            message = message,
            FirstButtonText = "キャンセル",
            onPushFirstButton = cancel,
            SecondButtonText = resumeText,
            onPushSecondButton = resume,
            IsBlockBackKey = true,
            DiscardsOnRefusal = true,
            isUnasked = true,
        });
        return false;
    }
}
