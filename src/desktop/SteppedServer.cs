using System.Globalization;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Nets;
using Orvane.Rooms;
using Orvane.Server;
using Orvane.Users;

namespace Orvane.Desktop;

/// <summary>
/// An in-process game server for tests and tours. It runs on the game's clock and without a network, so runs are deterministic.
/// Delayed responses are delayed on that clock. The server is created on first use.
/// </summary>
internal sealed class SteppedServer : IConnection
{
    /// <summary>The address in posts, which have no links to a loopback address.</summary>
    private static readonly Uri PublicAddress = new("http://milfio.example");

    private readonly Lazy<GameServer> _server;
    private readonly ServerKeys _keys;

    /// <summary>Seconds that the connected games have run. Unlike the date it never goes back, not even on a restart.</summary>
    private double _elapsed;

    public SteppedServer(ServerOptions options)
    {
        _keys = options.Keys;
        _server = new(() => new GameServer(options with { Clock = new GameClock(this) }) { Address = Address });
        RoomNetwork = new InProcessNetwork(() => Server.Rooms, () => _elapsed);
    }

    public GameServer Server => _server.Value;

    /// <summary>Connects all games of this server to its room service.</summary>
    public InProcessNetwork RoomNetwork { get; }

    /// <summary>The bundles that it serves.</summary>
    public AssetFolder Assets { get; init; } = new(Path.Combine(AppContext.BaseDirectory, "assets"));
    public Uri Address { get; } = new(Config.Local);

    /// <summary>The game whose request is being handled, or was handled last. The server reads the time from it.</summary>
    public Game? Caller { get; private set; }

    public void Connect(Game game)
    {
        Caller = game;
        game.Web.Transport = new Link(this, game);
        Netplay.Use(RoomNetwork.CreateTransport());
        var offset = _elapsed - game.Time.Real;
        game.During(Phase.Input, () => _elapsed = Math.Max(_elapsed, offset + game.Time.Real));
        Config.Connect(Address, JsonSerializer.Serialize(_keys), PublicAddress);
    }

    /// <summary>
    /// Creates a player from JSON descriptions (see <see cref="PreparedPlayer"/>) and saves it for the next game that uses the
    /// same data folder. The player has had today's login bonuses and sees no introductions to screens.
    /// Dispose the given game afterwards.
    /// </summary>
    public void Prepare(Game game, params string[] descriptions)
    {
        using var _ = game.Enter();
        Connect(game);
        var isDone = false;
        Net.Instance.AddRequest(new SignUpRequest(), reply => AccountData.Instance.SetEncryptedSecret(reply.secret)).Next(() =>
        {
            AccountData.Instance.Save();
            var player = Server.Players[^1];
            player.User.LoginBonusUpdatedAt = player.User.CreatedAt;
            Server.Change(descriptions.Aggregate(player, PreparedPlayer.With));
            Net.Instance.Next(() => isDone = true);
            AppNet.Synchronize();
        }).Request(Net.RequestingLevel.Must);
        for (var frame = 0; frame < 600 && !isDone; frame++)
            game.Step(1 / 60.0);
        if (!isDone)
            throw new InvalidOperationException("The prepared player could not be synchronised.");
        GameData.Instance.FirstViewEnable = false;
        GameData.Instance.Save();
    }

    private WebReply Send(Game game, WebRequest request)
    {
        Caller = game;
        var path = request.Address.AbsolutePath;
        var reply = request.Body is null
            ? Assets.Get(path, Server.Faults)
            : Server.Post(path, request.Headers["X-HTTP-Method-Override"], request.Body);
        return new WebReply(reply.Status, reply.Body)
        {
            Headers = new Dictionary<string, string> { ["X-Runtime"] = reply.Runtime.TotalSeconds.ToString(CultureInfo.InvariantCulture) },
            Delay = reply.IsLost ? TimeSpan.MaxValue : reply.Runtime,
        };
    }

    public void Dispose()
    {
        if (_server.IsValueCreated)
            _server.Value.Dispose();
    }

    private sealed class Link(SteppedServer server, Game game) : IHttpTransport
    {
        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted) => server.Send(game, request);
    }

    private sealed class GameClock(SteppedServer server) : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => (long)(server._elapsed * TimeSpan.TicksPerSecond);

        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(server.Caller!.Time.Date).ToUniversalTime();
    }
}
