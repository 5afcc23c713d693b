namespace Orvane;

/// <summary>
/// The service where players of many games have one name. A player whom it knows finds his account again on a new device. This device
/// has none, so nobody signs in; tests put one in its place.
/// </summary>
public sealed class GameSocial : SingletonGameObject<GameSocial>
{
    /// <summary>Seconds until the title gives up waiting for an answer.</summary>
    public const double AUTHENTICATION_TIMEOUT = 30;

    private const string ServiceName = "Google Play ゲーム";

    public static GameSocial Instance => SharedInstance;

    public string PlatformName => "GooglePlayゲーム";

    public ISocialPlatform Social { get; set; } = new NoPlatform();

    /// <summary>Whether the player, or a failed sign-in, has switched the link off.</summary>
    public bool IsDisconnected => AccountData.Instance.platformState == (int)ConnectState.Disabled;

    /// <summary>Asks the player to sign in, and tells whether he did.</summary>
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

    /// <summary>Ends the game when the service does not answer. Whoever gets an answer stops it.</summary>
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

    /// <summary>Stands for the player without naming him; "-" while nobody is signed in.</summary>
    string GetPlatformId();
}
