using System.Net.Sockets;
using Orvane.Engine;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>
/// The game server hosted in this process, with its database below the game's data folder. It starts in the background so that it
/// does not delay the first frame; the first request blocks until it is up.
/// </summary>
internal sealed class LocalServer : IHttpTransport, IDisposable
{
    private readonly HttpTransport _transport = new();
    private readonly Task<(GameServer Server, WebHost Host)> _start;

    /// <param name="listen">The address on which other machines can connect, or null for loopback only.</param>
    public LocalServer(string folder, Uri? listen)
    {
        Address = listen ?? new Uri($"http://127.0.0.1:{FindFreePort()}");
        var keys = ServerKeys.OpenOrCreate(folder);
        KeysFile = Path.Combine(folder, "keys.json");
        _start = Task.Run(() => Start(keys, folder));
    }

    public Uri Address { get; }

    /// <summary>Path of the file with the four protocol keys that a client needs.</summary>
    public string KeysFile { get; }

    public bool IsConnected => true;

    /// <summary>Opens the master-data records for a server hosted in this process.</summary>
    public static Records OpenRecords() => Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        _start.GetAwaiter().GetResult();
        return _transport.Send(request, aborted);
    }

    public void Dispose()
    {
        _transport.Dispose();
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
