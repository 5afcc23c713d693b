using System.Text;

namespace Orvane;

/// <summary>
/// Writes device and build information and this run's errors to a local file that the player can send to support. The file does
/// not identify the player.
/// </summary>
public sealed class CrashReporter
{
    private const string File = "errors.txt";
    private const int MaxErrors = 20;

    private static readonly Local<CrashReporter> Shared = new(() => new CrashReporter(Game.Current));

    private readonly SortedDictionary<string, string> _metadata = new(StringComparer.Ordinal);
    private readonly List<string> _errors = [];
    private readonly Game _game;

    private CrashReporter(Game game)
    {
        _game = game;
        game.Log.Written += (level, message) =>
        {
            if (level == LogLevel.Error)
                Record(message);
        };
    }

    public static CrashReporter Instance => Shared.Value;

    /// <summary>Records a key and value under a section name.</summary>
    public void Set(string tab, string key, string value) => _metadata[$"{tab}.{key}"] = value;

    private void Record(string error)
    {
        // Capped so that an error in every frame does not rewrite the file forever.
        if (_errors.Count == MaxErrors)
            return;
        _errors.Add($"{_game.Time.Date:yyyy-MM-dd HH:mm:ss} {error}");
        var report = _metadata.Select(fact => $"{fact.Key}: {fact.Value}").Append("").Concat(_errors);
        try
        {
            _game.Data.Write(File, Encoding.UTF8.GetBytes(string.Join('\n', report)));
        }
        catch (StorageException)
        {
            // Ignored: the error is also in the log.
        }
    }
}
