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
    private readonly HttpTransport _transport;
    private readonly Lock _lock = new();
    private readonly string _folder;
    private Task<WebHost> _start;
    private GameServer? _server;
    private bool _hasFailed;

    /// <param name="listen">The address on which other machines can connect, or null for loopback only.</param>
    /// <exception cref="StartupException">The keys cannot be read or created.</exception>
    public LocalServer(string folder, Uri? listen)
    {
        _folder = folder;
        Address = new Uri($"http://127.0.0.1:{FindFreePort()}");
        PublicAddress = listen ?? Address;
        _transport = new HttpTransport(Address);
        Keys = ServerKeys.OpenOrCreate(folder, replaceLost: true);
        _start = Task.Run(Start);
    }

    /// <summary>
    /// Where the game in this process connects. It keeps working when the machine loses its network or changes its address.
    /// </summary>
    public Uri Address { get; }

    /// <summary>Where other machines can connect.</summary>
    public Uri PublicAddress { get; }

    public ServerKeys Keys { get; }

    public bool IsConnected => true;

    /// <summary>Opens the master-data records for a server hosted in this process.</summary>
    public static Records OpenRecords() => Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    /// <summary>Blocks until the server is running. After a start has failed, the next call tries again.</summary>
    /// <exception cref="StartupException">The database or the address cannot be used.</exception>
    public GameServer WaitUntilRunning()
    {
        lock (_lock)
        {
            if (_hasFailed)
                _start = Task.Run(Start);
            _hasFailed = true;
            _start.GetAwaiter().GetResult();
            _hasFailed = false;
            return _server!;
        }
    }

    public WebReply Send(WebRequest request, CancellationToken aborted)
    {
        WaitUntilRunning();
        return _transport.Send(request, aborted);
    }

    public void Dispose()
    {
        _transport.Dispose();
        ((IAsyncResult)_start).AsyncWaitHandle.WaitOne();
        if (_start.IsCompletedSuccessfully)
            _start.GetAwaiter().GetResult().Dispose();
        _server?.Dispose();
    }

    private WebHost Start()
    {
        var assets = Path.Combine(AppContext.BaseDirectory, "assets");
        _server ??= new GameServer(new ServerOptions
        {
            Keys = Keys,
            Folder = _folder,
            IsHosted = true,
            Records = OpenRecords(),
            AssetVersion = new AssetFolder(assets).Version,
            Seed = Environment.TickCount,
        });
        return WebHost.Start(_server, PublicAddress, assets, Address);
    }

    private static int FindFreePort()
    {
        using var listener = new TcpListener(System.Net.IPAddress.Loopback, 0);
        listener.Start();
        return ((System.Net.IPEndPoint)listener.LocalEndpoint).Port;
    }
}
