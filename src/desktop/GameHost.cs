using System.Reflection;
using Orvane.Apps;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Starts and restarts the game on one data folder.</summary>
internal class GameHost(DataFolder folder, params Assembly[] code) : IDisposable
{
    private Package? _content;
    private Game? _game;

    /// <summary>
    /// Whether the game starts with the minimal package and downloads bundles from its server. Set it before the first start.
    /// </summary>
    public bool Downloads { get; set; }

    /// <summary>The connection to the server, or null to run offline.</summary>
    public IConnection? Connection { get; init; }

    /// <summary>The server if it belongs to this game, which can then recover a lost account from it.</summary>
    public HostedServer? HostedServer { get; set; }

    /// <summary>The device services, or null for ones that do nothing.</summary>
    public IDevice? Device { get; init; }

    /// <summary>The audio output, or null to run silently.</summary>
    public Mixer? Mixer
    {
        get;
        set
        {
            field = value;
            _game?.Sound.Mixer = value;
        }
    }

    /// <summary>Raised for every line that the game logs.</summary>
    public event Action<LogLevel, string>? Logged;

    public bool IsStarted => _game is not null;

    public Game Game => _game ?? throw new InvalidOperationException("The game has not been started.");

    /// <summary>Starts a new game instance, discarding the running one. Only saved data survives.</summary>
    public void Start(DateTime? date = null, int seed = 0)
    {
        _game?.Dispose();
        _game = CreateGame(date, seed);
        _game.Log.Written += (level, message) => Logged?.Invoke(level, message);
        if (Device is not null)
            _game.Device = Device;
        _game.Sound.Mixer = Mixer;
        using var _ = _game.Enter();
        Connection?.Connect(_game);
        Nets.Config.Load().HostedServer = HostedServer;
        if (Downloads && Connection is not null)
            Assets.Config.Load().server = Connection.Address.GetLeftPart(UriPartial.Authority);
        _game.Scene.Load(Build);
    }

    /// <summary>Creates a player from JSON descriptions, on the server and in the saved data, for the next start.</summary>
    public void Prepare(string[] descriptions, DateTime? date)
    {
        if (Connection is not SteppedServer server)
            throw new TourException("A prepared player needs the tour's own server.");
        using var game = CreateGame(date, seed: 0);
        server.Prepare(game, descriptions);
    }

    /// <summary>Builds the first scene, at the start and after each in-game restart.</summary>
    protected virtual void Build() => FirstScene.Build();

    public void Dispose()
    {
        _game?.Dispose();
        _content?.Dispose();
    }

    private Game CreateGame(DateTime? date, int seed)
    {
        _content ??= Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", Downloads ? "first.zip" : "builtin.zip"));
        return GameFactory.Create(_content, seed, date, new Folder(folder.Path), code);
    }
}
