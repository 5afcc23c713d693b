namespace Orvane.Nets;

/// <summary>The game server's address. The host sets it before the first frame.</summary>
public sealed class Config
{
    /// <summary>The address used for the in-process server.</summary>
    public const string Local = "http://localhost:3000";

    private static readonly Local<Config> Loaded = new(() => new Config());

    public string Url { get; private set; } = Local;

    /// <summary>When false, no requests are sent.</summary>
    public bool enabled = true;

    /// <summary>The server if it runs in this process, otherwise null.</summary>
    public IHostedServer? HostedServer { get; set; }

    public static Config Load() => Loaded.Value;

    /// <param name="constants">The contents of the server's key file, needed to encrypt requests and decrypt responses.</param>
    public static void Connect(Uri server, string constants)
    {
        Load().Url = server.AbsoluteUri;
        CipherPlugin.SetConsts(constants);
    }
}
