namespace Orvane;

/// <summary>
/// Sign-in to the platform's games service, which lets a player recover the account on a new device. The desktop has no such
/// service, so sign-in fails unless a test replaces <see cref="Social"/>.
/// </summary>
public sealed class GameSocial : SingletonGameObject<GameSocial>
{
    /// <summary>Seconds that the title screen waits for the sign-in.</summary>
    public const double AUTHENTICATION_TIMEOUT = 30;

    private const string ServiceName = "Google Play ゲーム";

    public static GameSocial Instance => SharedInstance;

    public string PlatformName => "GooglePlayゲーム";

    public ISocialPlatform Social { get; set; } = new NoPlatform();

    /// <summary>Whether the link was turned off by the player or by a failed sign-in.</summary>
    public bool IsDisconnected => AccountData.Instance.platformState == (int)ConnectState.Disabled;

    /// <summary>Starts the sign-in and reports whether it succeeded.</summary>
    public void Authenticate(Action<bool> callback) => Social.Authenticate(callback);

    public string GetPlatformId() => Social.GetPlatformId();

    public void SetDisable(bool disable)
    {
        AccountData.Instance.SetPlatformState((int)(disable ? ConnectState.Disabled : ConnectState.Connected));
        AccountData.Instance.Save();
    }

    public void SignOut()
    {
        SetDisable(true);
        Social.SignOut();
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

    private enum ConnectState
    {
        None = 0,
        Connected = 1,
        Disabled = 2,
    }

    private sealed class NoPlatform : ISocialPlatform
    {
        public void Authenticate(Action<bool> callback) => callback(false);
        public void SignOut() { }
        public string GetPlatformId() => "-";
    }
}

public interface ISocialPlatform
{
    void Authenticate(Action<bool> callback);
    void SignOut();

    /// <summary>An anonymous player id, or "-" when not signed in.</summary>
    string GetPlatformId();
}
