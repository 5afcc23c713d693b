using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text.Json;

namespace Orvane.Server;

/// <summary>
/// What the game's content says about prices, limits and rewards. The server reads the same files as the game, but only the fields
/// that it wants, with small classes of its own.
/// </summary>
public sealed class Records
{
    private static readonly JsonSerializerOptions Form = new() { IncludeFields = true };

    private readonly Dictionary<string, SortedDictionary<int, byte[]>> _families = [];
    private readonly ConcurrentDictionary<(Type Type, int Id), object?> _read = [];

    /// <summary>A sky without content: nothing is known, so nothing is compared.</summary>
    public static Records None { get; } = new();

    /// <param name="package">The file "builtin.zip" that the game loads its content from.</param>
    public static Records Open(string package)
    {
        var records = new Records();
        using var archive = ZipFile.OpenRead(package);
        foreach (var entry in archive.Entries)
        {
            // "records/ChapterForm.7.json"
            if (entry.FullName.Split('/', '.') is not ["records", var family, var number, "json"] || !int.TryParse(number, out var id))
                continue;
            using var stream = entry.Open();
            var bytes = new byte[entry.Length];
            stream.ReadExactly(bytes);
            if (!records._families.TryGetValue(family, out var all))
                records._families[family] = all = [];
            all[id] = bytes;
        }
        return records;
    }

    /// <summary>A record by its id; none when the content has no such record. The class is named like the family.</summary>
    public T? Find<T>(int id)
        where T : class =>
        (T?)_read.GetOrAdd((typeof(T), id), _ => _families.TryGetValue(typeof(T).Name, out var all) && all.TryGetValue(id, out var bytes)
            ? JsonSerializer.Deserialize<T>(bytes, Form)
            : null);

    /// <summary>All records of a family, by their ids.</summary>
    public IEnumerable<(int Id, T Record)> All<T>()
        where T : class =>
        _families.TryGetValue(typeof(T).Name, out var all) ? all.Keys.Select(id => (id, Find<T>(id)!)) : [];
}
