namespace Orvane;

/// <summary>
/// The link to the platform's games service, which recovers the account on a new device and keeps achievements. The desktop has no
/// such service, so there every sign-in fails at once.
/// </summary>
public sealed class GameSocial : SingletonGameObject<GameSocial>
{
    /// <summary>Seconds that the title screen waits for the sign-in.</summary>
    public const double AUTHENTICATION_TIMEOUT = 30;

    /// <summary>The platform id of a player who is not signed in. It is never sent.</summary>
    public const string BLANK_WORD = "-";

    private const string ServiceName = "Google Play ゲーム";
    private const double Unlocked = 100;

    private Action<bool>? onAuthenticate;

    private enum ConnectState
    {
        None = 0,
        Connected = 1,
        Disabled = 2,
    }

    public static GameSocial Instance => SharedInstance;

    public string PlatformName => "GooglePlayゲーム";

    public ISocialPlatform social { get; set; } = new AndroidPlatform();

    /// <summary>Whether the last sign-in succeeded and the link state has not been set since.</summary>
    public bool isConnected { get; private set; }

    public bool IsAuthenticated => Service.Player is not null;

    /// <summary>Whether the link is off: never made, or turned off by the player or by a failed sign-in.</summary>
    public bool IsDisconnected => AccountData.Instance.platformState != (int)ConnectState.Connected;

    /// <summary>Whether achievements can be reported.</summary>
    public bool IsLinked => !IsDisconnected && IsAuthenticated;

    /// <summary>Proves the platform id to the game server. Empty when not signed in.</summary>
    public string Token => Service.Player?.Token ?? "";

    private IGamesService Service => Game.Device.GamesService;

    /// <summary>Starts the sign-in. All callers waiting by then get its first result.</summary>
    public void Authenticate(Action<bool> callback)
    {
        onAuthenticate += callback;
        social.Authenticate(isSignedIn =>
        {
            isConnected = isSignedIn && GetPlatformId() != BLANK_WORD;
            if (isSignedIn)
                Start(CheckAuthentication());
            (var waiting, onAuthenticate) = (onAuthenticate, null);
            waiting?.Invoke(isConnected);
        });
    }

    /// <summary>Signs in and calls back with the platform id, or with null on failure.</summary>
    public void AuthenticateWithPlatformId(Action<string?> callback) =>
        Authenticate(isSignedIn => callback(isSignedIn ? GetPlatformId() : null));

    public string GetPlatformId() => social.GetPlatformId();

    public void SetDisable(bool disable)
    {
        isConnected = false;
        AccountData.Instance.SetPlatformState((int)(disable ? ConnectState.Disabled : ConnectState.Connected));
        AccountData.Instance.Save();
    }

    public void SignOut()
    {
        SetDisable(true);
        social.SignOut();
    }

    public void ShowAchievementsUI(Action<bool> callback) => Authenticate(isSignedIn =>
    {
        if (isSignedIn)
            Service.ShowAchievements();
        callback(isSignedIn);
    });

    public void SaveUnlockAchievement(string id) => SaveAchievement(id, Unlocked);
    public void SaveProgressAchievement(string id, double progress) => SaveAchievement(id, progress);
    public void SaveRevealAchievement(string id) => SaveAchievement(id, 0);

    /// <summary>Reports progress in percent, if the account is linked. Failures are only logged.</summary>
    public void SaveAchievement(string id, double progress)
    {
        var log = Game.Log;
        log.Info($"Save Achievement: key={id}: progress={progress}");
        if (!IsLinked)
            return;
        Authenticate(isSignedIn =>
        {
            if (isSignedIn)
            {
                Service.ReportProgress(
                    id, progress, isDone => log.Info(isDone ? "Achievement Reported progress successfully" : "Failed to report progress"));
            }
        });
    }

    /// <summary>Shows an error and quits after the timeout. The caller stops this coroutine when the service responds.</summary>
    public IEnumerator<Wait> CheckTimeoutCoroutine()
    {
        yield return Wait.Seconds(AUTHENTICATION_TIMEOUT);
        MessageDialogController.Create(new MessageDialogParameter(PlatformName, $"{ServiceName}\nに接続できません。\nアプリを再度、起動してください。")
        {
            onPushOkBtn = Game.Quit,
        });
    }

    /// <summary>Turns the link off if the service reported a successful sign-in but has no signed-in player.</summary>
    private IEnumerator<Wait> CheckAuthentication()
    {
        if (!isConnected)
            yield return Wait.Frame;
        if (Time.Frame % 60 != 0)
            yield return Wait.Frame;
        if (!IsAuthenticated)
            SetDisable(true);
    }
}
