using System.Numerics;
using System.Reflection;
using Orvane.Apps;
using Orvane.Desktop;
using Orvane.Engine;
using Orvane.Server;

namespace Orvane.Testing;

/// <summary>
/// A deterministic game that advances only when the test steps it. A test may run several. A logged error fails the test unless
/// the test clears it.
/// </summary>
public sealed class TestGame : IDisposable
{
    private const double FrameLength = 1 / 60.0;

    private static readonly Lazy<Package> Content =
        new(() => Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")));

    private static readonly Lazy<Package> MinimalContent =
        new(() => Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "first.zip")));

    private static readonly ServerKeys Keys = ServerKeys.Create();
    private static readonly Lazy<Records> ServerRecords =
        new(() => Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")));

    private readonly List<string> _errors = [];
    private readonly Folder _data = new(Path.Combine(Path.GetTempPath(), $"milfio-test-{Guid.NewGuid():N}"));
    private readonly SteppedServer _server;
    private readonly bool _ownsServer;
    private readonly Func<DateTime?, Game> _start;
    private Game.Entry _entry;

    private TestGame(Package content, int seed, DateTime? date, string? player, Action? build, TestGame? beside, params Assembly[] code)
    {
        _ownsServer = beside is null;
        _server = beside?._server
            ?? new SteppedServer(new ServerOptions
            {
                Keys = Keys,
                Records = ServerRecords.Value,
                Seed = seed,
                IsForDevelopers = true,
                PrepareNewPlayer = newPlayer => newPlayer.FinishTutorial(),
                VerifyPlatformToken = FakeGamesService.Verify,
            });
        _start = now =>
        {
            var game = GameFactory.Create(content, seed, now, _data, code);
            game.Log.Written += (level, message) =>
            {
                if (level == LogLevel.Error)
                    _errors.Add(message);
            };
            game.Device = Device;
            _entry = game.Enter();
            _server.Connect(game);
            build?.Invoke();
            return game;
        };
        if (player is not null)
        {
            using var game = GameFactory.Create(content, seed, date, _data);
            _server.Prepare(game, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "players", player + ".json")));
        }
        Game = _start(date);
    }

    public Game Game { get; private set; }
    public FakeDevice Device { get; } = new();
    public InputDriver Hand => new(Game);

    /// <summary>The game's server, which runs on the game's clock and is created on first use.</summary>
    public GameServer Server => _server.Server;

    public Rooms.InProcessNetwork RoomNetwork => _server.RoomNetwork;

    /// <summary>Errors that the game has logged. A test that expects one clears the list.</summary>
    public IList<string> Errors => _errors;

    /// <summary>Starts the real game. Content added by the test may name types of the given assembly.</summary>
    /// <param name="player">A player from tests/players, or null for a first start.</param>
    /// <param name="beside">A game whose server this one shares. Dispose that game last.</param>
    public static TestGame Start(
        int seed = 7, DateTime? date = null, Assembly? code = null, string? player = null, TestGame? beside = null) =>
        new(Content.Value, seed, date, player, () => Game.Current.Scene.Load(FirstScene.Build), beside, code is null ? [] : [code]);

    /// <summary>Starts the real game as shipped: with the minimal package, downloading the other bundles.</summary>
    public static TestGame Downloading(string? player = null) => new(MinimalContent.Value, seed: 7, date: null, player, () =>
    {
        Assets.Config.Load().server = Nets.Config.Local;
        Game.Current.Scene.Load(FirstScene.Build);
    }, beside: null);

    /// <summary>An empty scene with all of the game's content available.</summary>
    public static TestGame Empty(int seed = 7, DateTime? date = null, string? player = null, Assembly? code = null) =>
        new(Content.Value, seed, date, player, build: null, beside: null, code is null ? [] : [code]);

    /// <summary>An empty scene with only the given content, which may name types of the given assemblies.</summary>
    public static TestGame With(Package content, params Assembly[] code) =>
        new(content, seed: 7, date: null, player: null, build: null, beside: null, code);

    /// <summary>Simulates killing and relaunching the game: only saved data survives.</summary>
    public void Restart()
    {
        var date = Game.Time.Date;
        Game.Dispose();
        _entry.Dispose();
        Game = _start(date);
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Game.Step(FrameLength);
    }

    public void Run(double seconds) => Step((int)Math.Ceiling(seconds / FrameLength - 1e-9));

    /// <summary>Moves the clocks of the game and the server to a later date without running frames.</summary>
    public void SkipTo(DateTime date) => Game.Time.Skip((date.ToUniversalTime() - Game.Time.Date.ToUniversalTime()).TotalSeconds);

    /// <summary>Unlocks chapters for every player of the server, which refuses battles in locked ones.</summary>
    public void Unlock(params int[] chapters)
    {
        foreach (var player in Server.Players)
        {
            Array.ForEach(chapters, id => player.AddChapter(id));
            Server.Change(player);
        }
    }

    /// <summary>Steps until the condition holds; fails the test when it does not within the given frames.</summary>
    public void RunUntil(Func<bool> condition, int frames = 600)
    {
        for (var i = 0; i < frames; i++)
        {
            if (condition())
                return;
            Step();
        }
        if (!condition())
            throw new TimeoutException(
                $"The condition was not met within {frames} frames. On the screen: {string.Join(" | ", Hand.Texts())}");
    }

    public GameObject Open(string template) => Game.Library.Load<Template>(template).Instantiate();

    public void Tap(string name, int times = 1)
    {
        for (var i = 0; i < times; i++)
            Act(Hand.Tap(name));
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2) => Act(Hand.Drag(from, to, seconds));

    public void Back() => Act(Hand.Back());

    public bool Shows(string text) => Hand.Texts().Any(shown => shown.Contains(text, StringComparison.Ordinal));

    public void Dispose()
    {
        Game.Dispose();
        _entry.Dispose();
        _data.Delete();
        if (_ownsServer)
            _server.Dispose();
        if (_errors.Count > 0)
            throw new InvalidOperationException("The game logged errors:\n" + string.Join('\n', _errors));
    }

    /// <summary>Steps the game through a simulated gesture.</summary>
    public void Act(IEnumerable<int> frames)
    {
        foreach (var _ in frames)
            Step();
    }
}
