using System.Reflection;
using Orvane.Apps;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Starts the game on its data, as often as it is asked to.</summary>
internal class GameHost(DataFolder folder, params Assembly[] code) : IDisposable
{
    private Package? _content;
    private Game? _game;

    /// <summary>
    /// Whether the game has little with it and downloads the rest from its server; else it has everything. Say so before the first start.
    /// </summary>
    public bool Downloads { get; set; }

    /// <summary>Without one the game reaches nobody.</summary>
    public IConnection? Connection { get; init; }

    /// <summary>Without one nothing leaves the window.</summary>
    public IDevice? Device { get; init; }

    /// <summary>Without one nobody hears the game.</summary>
    public Mixer? Mixer { get; set; }

    /// <summary>Gets every line that the game logs.</summary>
    public event Action<LogLevel, string>? Logged;

    public bool IsStarted => _game is not null;

    public Game Game => _game ?? throw new InvalidOperationException("The game has not been started.");

    /// <summary>Starts the game anew. What it had in memory is gone, what it has saved is not.</summary>
    public void Start(DateTime? date = null, int seed = 0)
    {
        _game?.Dispose();
        _game = Make(date, seed);
        _game.Log.Written += (level, message) => Logged?.Invoke(level, message);
        if (Device is not null)
            _game.Device = Device;
        _game.Sound.Mixer = Mixer;
        using var _ = _game.Enter();
        Connection?.Connect(_game);
        if (Downloads && Connection is not null)
            Assets.Config.Load().server = Connection.Address.GetLeftPart(UriPartial.Authority);
        _game.Scene.Load(Build);
    }

    /// <summary>Lets the next start find a player who has what the text says.</summary>
    public void Prepare(string player, DateTime? date)
    {
        if (Connection is not SteppedServer server)
            throw new HandException("Only a server of the tour's own takes in a prepared player.");
        using var game = Make(date, seed: 0);
        server.Prepare(game, player);
    }

    /// <summary>Makes the first objects, now and after each restart.</summary>
    protected virtual void Build() => FirstScene.Build();

    public void Dispose()
    {
        _game?.Dispose();
        _content?.Dispose();
    }

    private Game Make(DateTime? date, int seed)
    {
        _content ??= Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", Downloads ? "first.zip" : "builtin.zip"));
        return new Game(new Library(new Code([typeof(FirstScene).Assembly, .. code]), _content), seed, date, new Folder(folder.Path));
    }
}
