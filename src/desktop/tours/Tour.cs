using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Server;
using Tessel;

namespace Orvane.Desktop;

/// <summary>Plays a scripted end-to-end run: a text file with one step per line. See docs/tours.md.</summary>
internal sealed partial class Tour : IDisposable
{
    public const double FrameLength = 1 / 60.0;

    private static readonly Lazy<Records> ServerRecords = new(LocalServer.OpenRecords);

    private readonly Options _options;
    private readonly string _data;
    private readonly ServerKeys? _remoteKeys;
    private readonly List<TourPlayer> _players = [];
    private readonly Dictionary<string, TourPlayer> _names = [];
    private readonly List<string> _errors = [];
    private DateTime _date = new(2026, 4, 20, 9, 0, 0, DateTimeKind.Local);
    private TourLine? _line;
    private TourPlayer? _player;

    /// <param name="serverSeed">Seeds the random numbers of the tour's own server.</param>
    public Tour(string file, Options options, int serverSeed = 0)
    {
        File = file;
        _options = options;
        _data = options.Data ?? Directory.CreateTempSubdirectory("milfio-").FullName;
        var folder = options.Data is null ? null : Path.Combine(_data, "server");
        _remoteKeys = options.Keys is { } keys ? ServerKeys.Read(keys) : null;
        Connection = options.Server is { } remote
            ? new WebConnection(remote, _remoteKeys!)
            : new SteppedServer(new ServerOptions
            {
                Keys = folder is null ? ServerKeys.Create() : ServerKeys.OpenOrCreate(folder, replaceLost: true),
                Folder = folder,
                IsHosted = true,
                Records = ServerRecords.Value,
                Seed = serverSeed,
                Log = OnServerLog,
                PrepareNewPlayer = PrepareNewPlayer,
            });
    }

    public string File { get; }
    public IConnection Connection { get; }

    /// <summary>Whether new players get the tutorial, as in the real game. Most tours begin after it.</summary>
    public bool PlaysTutorial { get; set; }

    public bool Downloads => !_options.HasResources;

    /// <summary>The player whom the steps apply to.</summary>
    public TourPlayer Player => _player ??= AddPlayer();

    public IReadOnlyList<TourPlayer> Players => _players;

    /// <summary>What the <c>monkey</c> steps have done so far.</summary>
    public Tally Tally { get; } = new();

    /// <summary>The results of the <c>census</c> steps so far.</summary>
    public List<Census> Censuses { get; } = [];

    public GameServer Server => (Connection as SteppedServer)?.Server ?? throw new TourException("This step needs the tour's own server.");

    /// <summary>The date on every player's device and on the server.</summary>
    public DateTime Date
    {
        get => Games.FirstOrDefault()?.Time.Date ?? _date;
        set
        {
            _date = value;
            foreach (var game in Games)
                game.Time.Skip((value.ToUniversalTime() - game.Time.Date.ToUniversalTime()).TotalSeconds);
        }
    }

    /// <summary>The values that replace $name in later lines.</summary>
    public Dictionary<string, string> Variables { get; } = [];

    /// <summary>The files of the pictures taken so far.</summary>
    public List<string> Pictures { get; } = [];

    /// <summary>The controller types of the screens and popups that have been open.</summary>
    public HashSet<Type> Opened { get; } = [];

    /// <summary>Whether the tour has come to its end or a failure. False if its window was closed before.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>What went wrong, each with file and line. Empty if the tour has passed.</summary>
    public List<string> Failures { get; } = [];

    /// <summary>Supplies additional context for a failure, such as the monkey's last actions.</summary>
    public Func<string>? Trace { get; set; }

    private IEnumerable<Game> Games => _players.Where(player => player.IsStarted).Select(player => player.Game);

    /// <summary>Plays the tour, yielding the current player's game after each frame.</summary>
    public IEnumerable<Game> Play()
    {
        using var steps = Steps().GetEnumerator();
        while (TryAdvance(steps))
            yield return Player.Game;
        HasEnded = true;
    }

    /// <summary>Plays one step to its end, for a program that chooses its steps as it goes.</summary>
    /// <exception cref="TourException">The step has failed, or a game or the server has logged an error.</exception>
    public void Run(IEnumerable<int> frames)
    {
        using var steps = frames.GetEnumerator();
        while (Advance(steps)) { }
    }

    /// <summary>Makes the named player the current one. The first name goes to the player of any preceding steps.</summary>
    public void SwitchTo(string name)
    {
        if (!_names.TryGetValue(name, out var player))
            _names[name] = player = _names.Count == 0 ? Player : AddPlayer();
        _player = player;
    }

    /// <summary>Fails the tour but lets it continue, so that one run reports all layout faults.</summary>
    public void Report(string failure) => Failures.Add(_line is null ? failure : $"{_line}: {failure}");

    public void TakePicture(string name)
    {
        if (_options.Pictures is null)
            return;
        var path = Path.Combine(Directory.CreateDirectory(_options.Pictures).FullName, name + ".png");
        System.IO.File.WriteAllBytes(path, Player.Game.Drawing.CapturePng());
        Pictures.Add(path);
    }

    public void Dispose()
    {
        _players.ForEach(player => player.Dispose());
        // The runner keeps finished tours for their results; their games must not stay in memory.
        _players.Clear();
        _names.Clear();
        (_player, Trace) = (null, null);
        Connection.Dispose();
        if (_options.Data is null)
            Directory.Delete(_data, recursive: true);
    }

    private IEnumerable<int> Steps()
    {
        foreach (var line in TourScript.Read(File))
        {
            _line = line;
            foreach (var frame in StepTable.Run(this, [.. line.Words.Select(Substitute)]))
                yield return frame;
            NoteOpenScreens();
        }
    }

    private bool Advance(IEnumerator<int> steps)
    {
        var wantsFrame = steps.MoveNext();
        foreach (var player in wantsFrame ? _players.Where(player => player.IsStarted) : [])
            player.Step();
        return _errors.Count == 0 ? wantsFrame : throw new TourException(string.Join('\n', _errors));
    }

    private bool TryAdvance(IEnumerator<int> steps)
    {
        try
        {
            var wantsFrame = Advance(steps);
            if (wantsFrame && Player.Game.Time.Frame % 15 == 0)
                NoteOpenScreens();
            return wantsFrame;
        }
        catch (Exception error)
        {
            Report(error is TourException or InputDriverException or StartupException ? error.Message : error.ToString());
            if (Trace is not null)
                Failures.Add(Trace());
            if (_player is { IsStarted: true })
                TakePicture($"{Path.GetFileNameWithoutExtension(File)}-failed");
            return false;
        }
    }

    private void PrepareNewPlayer(Server.Player player)
    {
        if (!PlaysTutorial)
            player.FinishTutorial();
    }

    private void NoteOpenScreens() =>
        Opened.UnionWith(Games.SelectMany(game => game.Scene.Root.AllInChildren<PrefabController>()).Select(screen => screen.GetType()));

    private Word Substitute(Word word) => word with
    {
        Text = Variable().Replace(word.Text, match =>
            Variables.GetValueOrDefault(match.Groups[1].Value) ?? throw new TourException($"{match.Value} has not been set with \"let\".")),
    };

    private TourPlayer AddPlayer()
    {
        var path = _players.Count == 0 ? _data : Path.Combine(_data, $"player-{_players.Count + 1}");
        var player = new TourPlayer(this, DataFolder.Open(path, _remoteKeys), seed: _players.Count);
        // With --data, the first player owns the server in that folder, as in the real game.
        if (_players.Count == 0 && _options.Data is not null && Connection is SteppedServer)
            player.Host.HostedServer = new HostedServer(() => Server);
        player.Host.Logged += (level, message) =>
        {
            if (level == LogLevel.Error)
                _errors.Add(message);
        };
        _players.Add(player);
        return player;
    }

    /// <param name="line">"DATE TIME PLAYER PATH OUTCOME".</param>
    private void OnServerLog(string line)
    {
        if (line.Split(' ', 5) is not [_, _, _, var path, var outcome])
            return;
        if (outcome.StartsWith("failed", StringComparison.Ordinal))
            _errors.Add($"The server: {path} {outcome}");
        else if (outcome == "ok" || outcome.StartsWith("refused", StringComparison.Ordinal))
            _players.Find(player => player.IsStarted && player.Game == ((SteppedServer)Connection).Caller)?.Requests.Add((path, outcome));
    }

    [GeneratedRegex(@"\$([A-Za-z][A-Za-z0-9]*)")]
    private static partial Regex Variable();
}
