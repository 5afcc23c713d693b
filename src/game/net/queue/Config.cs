namespace Orvane.Nets;

/// <summary>Where the game's server is. Whoever runs the game says so before its first frame.</summary>
public sealed class Config
{
    /// <summary>The address of a server that is not on a network.</summary>
    public const string Local = "http://localhost:3000";

    private static readonly Local<Config> Loaded = new(() => new Config());

    public string Url { get; private set; } = Local;

    /// <summary>Switched off, no request ever leaves.</summary>
    public bool enabled = true;

    public static Config Load() => Loaded.Value;

    /// <param name="constants">What the server's file of keys holds: without them nobody understands the other.</param>
    public static void Connect(Uri server, string constants)
    {
        Load().Url = server.AbsoluteUri;
        CipherPlugin.SetConsts(constants);
    }
}
