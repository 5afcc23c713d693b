using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>The world outside, kept on this machine: the game server with its players, below the game's data folder.</summary>
internal sealed class LocalServer : IDisposable
{
    private static readonly Uri ThisMachine = new("http://127.0.0.1:0");

    private readonly GameServer _server;
    private readonly WebHost _host;

    /// <param name="listen">The address at which other machines reach this one; none keeps it to itself.</param>
    public LocalServer(string folder, Uri? listen)
    {
        _server = new GameServer(new ServerOptions
        {
            Keys = ServerKeys.OpenOrCreate(folder),
            Folder = folder,
            Records = OpenRecords(),
            Seed = Environment.TickCount,
        });
        _host = WebHost.Start(_server, listen ?? ThisMachine, Path.Combine(AppContext.BaseDirectory, "assets"));
        KeysFile = Path.Combine(folder, "keys.json");
    }

    public Uri Address => _server.Address;

    /// <summary>Holds the four constants that a client needs to be understood.</summary>
    public string KeysFile { get; }

    /// <summary>What the game's content says, for any server that this program runs.</summary>
    public static Records OpenRecords() => Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    public void Dispose()
    {
        _host.Dispose();
        _server.Dispose();
    }
}
