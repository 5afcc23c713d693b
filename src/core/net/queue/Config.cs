namespace Orvane.Nets;

/// <summary>The game server's address. The host sets it before the first frame.</summary>
public sealed class Config
{
    /// <summary>The address used for the in-process server.</summary>
    public const string Local = "http://localhost:3000";

    private static readonly Local<Config> Loaded = new(() => new Config());

    public string Url { get; private set; } = Local;

    /// <summary>The address in links for other players. A game that hosts its server uses another one itself.</summary>
    public string PublicUrl { get; private set; } = Local;

    /// <summary>When false, no requests are sent.</summary>
    public bool enabled = true;

    /// <summary>The server if it runs in this process, otherwise null.</summary>
    public IHostedServer? HostedServer { get; set; }

    public static Config Load() => Loaded.Value;

    /// <param name="constants">The contents of the server's key file, needed to encrypt requests and decrypt responses.</param>
    /// <param name="publicAddress">How other machines reach the server, if that differs.</param>
    public static void Connect(Uri server, string constants, Uri? publicAddress = null)
    {
        Load().Url = server.AbsoluteUri;
        Load().PublicUrl = (publicAddress ?? server).AbsoluteUri;
        CipherPlugin.SetConsts(constants);
    }
}
