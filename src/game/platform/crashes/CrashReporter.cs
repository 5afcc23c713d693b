using System.Text;

namespace Orvane;

/// <summary>
/// Keeps what a developer wants to know when something goes wrong: facts about the machine and the game, and the errors of this run.
/// They stay on this machine, in a file that the player may send. Who the player is does not stand there.
/// </summary>
public sealed class CrashReporter
{
    private const string File = "errors.txt";
    private const int MostErrors = 20;

    private static readonly Local<CrashReporter> Only = new(() => new CrashReporter(Game.Current));

    private readonly SortedDictionary<string, string> _facts = new(StringComparer.Ordinal);
    private readonly List<string> _errors = [];
    private readonly Game _game;

    private CrashReporter(Game game)
    {
        _game = game;
        game.Log.Written += (level, message) =>
        {
            if (level == LogLevel.Error)
                Note(message);
        };
    }

    public static CrashReporter Instance => Only.Value;

    /// <summary>A fact, under a heading.</summary>
    public void Set(string tab, string key, string value) => _facts[$"{tab}.{key}"] = value;

    private void Note(string error)
    {
        // An error in every frame says nothing new, but would wear out the disk.
        if (_errors.Count == MostErrors)
            return;
        _errors.Add($"{_game.Time.Date:yyyy-MM-dd HH:mm:ss} {error}");
        var report = _facts.Select(fact => $"{fact.Key}: {fact.Value}").Append("").Concat(_errors);
        try
        {
            _game.Data.Write(File, Encoding.UTF8.GetBytes(string.Join('\n', report)));
        }
        catch (StorageException)
        {
            // The log has the error too.
        }
    }
}
