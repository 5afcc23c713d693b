using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>
/// Master data by id: prices, limits and rewards from the game's content, and the server's own offers from the "offers" folder.
/// Record classes declare only the fields that the server needs.
/// </summary>
public sealed class Records
{
    private static readonly JsonSerializerOptions JsonOptions = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter(), new RecurrenceConverter() },
    };

    private readonly Lazy<Dictionary<string, SortedDictionary<int, JsonElement>>> _families;
    private readonly ConcurrentDictionary<(Type Type, int Id), object?> _read = [];

    public Records()
        : this(() => []) { }

    private Records(Func<Dictionary<string, SortedDictionary<int, JsonElement>>> read) => _families = new(read);

    /// <summary>Opens the records in the game's "builtin.zip" and the server's offers. They are read on first use.</summary>
    public static Records Open(string package) => new(() => Read(package));

    private static Dictionary<string, SortedDictionary<int, JsonElement>> Read(string package)
    {
        var records = new Records();
        using var archive = ZipFile.OpenRead(package);
        foreach (var entry in archive.Entries)
        {
            if (FamilyOf(entry.FullName) is not { } family)
                continue;
            using var stream = entry.Open();
            records.Add(family, JsonSerializer.Deserialize<JsonElement>(stream));
        }
        var assembly = typeof(Records).Assembly;
        foreach (var name in assembly.GetManifestResourceNames().Where(name => name.StartsWith("offers/", StringComparison.Ordinal)))
            records.Add(Path.GetFileNameWithoutExtension(name), assembly.GetManifestResourceStream(name)!);
        return records._families.Value;
    }

    /// <summary>"ChapterForm" for "records/ChapterForm.7.json", and "LimitOver" for "settings/LimitOvers/Rare.json".</summary>
    private static string? FamilyOf(string path) => path.Split('/', '.') switch
    {
        ["records", var family, _, "json"] => family,
        ["settings", ("LimitOvers" or "SpecialQuestItems" or "GachaTickets" or "ApHealItems") and var items, _, "json"] => items[..^1],
        _ => null,
    };

    /// <summary>Adds a list of records, each with its "id".</summary>
    public Records Add(string family, Stream list)
    {
        foreach (var record in JsonSerializer.Deserialize<JsonElement[]>(list, JsonOptions)!)
            Add(family, record);
        return this;
    }

    /// <summary>Reads the records now, so that the first player need not wait for them.</summary>
    public Records Load()
    {
        _ = _families.Value;
        return this;
    }

    /// <summary>Returns a record by id, or null. The class name selects the family.</summary>
    public T? Find<T>(int id)
        where T : class =>
        (T?)_read.GetOrAdd((typeof(T), id), _ => _families.Value.TryGetValue(typeof(T).Name, out var all)
            && all.TryGetValue(id, out var record)
            ? record.Deserialize<T>(JsonOptions)
            : null);

    /// <summary>Returns a record by id, and refuses the request if there is none.</summary>
    internal T Get<T>(int id)
        where T : class => Find<T>(id) ?? throw Missing(typeof(T).Name, id);

    /// <summary>Refuses an id that has no record. A family without any records, as in small tests, accepts every id.</summary>
    internal void Require(string family, int id)
    {
        if (_families.Value.TryGetValue(family, out var all) && !all.ContainsKey(id))
            throw Missing(family, id);
    }

    /// <summary>All records of a family in the order of their ids.</summary>
    public IEnumerable<T> All<T>()
        where T : class =>
        _families.Value.TryGetValue(typeof(T).Name, out var all) ? all.Keys.Select(id => Find<T>(id)!) : [];

    private static Refusal Missing(string family, int id) =>
        new(Refusal.NotAllowed, new KeyNotFoundException($"There is no {family} {id}."));

    private void Add(string family, JsonElement record)
    {
        if (!_families.Value.TryGetValue(family, out var all))
            _families.Value[family] = all = [];
        all[record.GetProperty("id").GetInt32()] = record;
    }
}
