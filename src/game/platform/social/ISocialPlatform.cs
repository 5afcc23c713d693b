namespace Orvane;

/// <summary>Signs the player in to a games service.</summary>
public interface ISocialPlatform
{
    void Authenticate(Action<bool> callback);
    void SignOut();

    /// <summary>An anonymous player id, or <see cref="GameSocial.BLANK_WORD"/> when not signed in.</summary>
    string GetPlatformId();
}

/// <summary>The device's games service.</summary>
public sealed class AndroidPlatform : ISocialPlatform
{
    private static IGamesService Service => Game.Current.Device.GamesService;

    public void Authenticate(Action<bool> callback)
    {
        if (Service.Player is null)
            Service.SignIn(callback);
        else
            callback(true);
    }

    public void SignOut() => Service.SignOut();

    public string GetPlatformId() => Service.Player is { } player ? ConvertUtil.EncodeMD5(player.Id) : GameSocial.BLANK_WORD;
}

/// <summary>For builds without a games service. Its sign-in gives no id, which <see cref="GameSocial"/> treats as a failure.</summary>
public sealed class DummyPlatform : ISocialPlatform
{
    public void Authenticate(Action<bool> callback) => callback(true);
    public void SignOut() { }
    public string GetPlatformId() => GameSocial.BLANK_WORD;
}
