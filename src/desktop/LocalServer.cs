using System.Net.Sockets;
using Orvane.Engine;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>
/// The world outside, kept on this machine: the game server with its players, below the game's data folder. It starts beside the game, so
/// that nobody waits for it; whoever speaks to it first may have to.
/// </summary>
internal sealed class LocalServer : ILine, IDisposable
{
    private readonly HttpLine _line = new();
    private readonly Task<(GameServer Server, WebHost Host)> _start;

    /// <param name="listen">The address at which other machines reach this one; none keeps it to itself.</param>
    public LocalServer(string folder, Uri? listen)
    {
        Address = listen ?? new Uri($"http://127.0.0.1:{FindFreePort()}");
        var keys = ServerKeys.OpenOrCreate(folder);
        KeysFile = Path.Combine(folder, "keys.json");
        _start = Task.Run(() => Start(keys, folder));
    }

    public Uri Address { get; }

    /// <summary>Holds the four constants that a client needs to be understood.</summary>
    public string KeysFile { get; }

    public bool IsConnected => true;

    /// <summary>What the game's content says, for any server that this program runs.</summary>
    public static Records OpenRecords() => Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        _start.GetAwaiter().GetResult();
        return _line.Send(request, aborted);
    }

    public void Dispose()
    {
        _line.Dispose();
        ((IAsyncResult)_start).AsyncWaitHandle.WaitOne();
        if (!_start.IsCompletedSuccessfully)
            return;
        var (server, host) = _start.GetAwaiter().GetResult();
        host.Dispose();
        server.Dispose();
    }

    private (GameServer Server, WebHost Host) Start(ServerKeys keys, string folder)
    {
        var assets = Path.Combine(AppContext.BaseDirectory, "assets");
        var server = new GameServer(new ServerOptions
        {
            Keys = keys,
            Folder = folder,
            Records = OpenRecords(),
            AssetVersion = new AssetFolder(assets).Version,
            Seed = Environment.TickCount,
        });
        return (server, WebHost.Start(server, Address, assets));
    }

    private static int FindFreePort()
    {
        using var listener = new TcpListener(System.Net.IPAddress.Loopback, 0);
        listener.Start();
        return ((System.Net.IPEndPoint)listener.LocalEndpoint).Port;
    }
}
