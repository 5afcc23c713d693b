using System.Globalization;
using System.Text;

namespace Orvane.Engine;

/// <summary>
/// A persistent key-value store for small values. Each value has its own file, so a damaged one affects no other, and is on disk
/// when the call returns. If a write fails, the value stays in memory and is retried at the next change.
/// </summary>
public sealed class Preferences(Folder folder, Log log)
{
    private const string Extension = ".value";

    private readonly Dictionary<string, string?> _values = [];
    private readonly HashSet<string> _unwritten = [];

    public bool Has(string key) => Find(key) is not null;

    public string GetText(string key, string otherwise = "") => Find(key) ?? otherwise;

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(Find(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(Find(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public void Set(string key, string value) => Write(key, value);

    public void Set(string key, int value) => Write(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Write(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => Write(key, null);

    /// <summary>Deletes all values, except those that were set aside.</summary>
    public void DeleteAll()
    {
        var stored = folder.Names.Where(file => file.EndsWith(Extension, StringComparison.Ordinal)).Select(KeyOf);
        foreach (var key in stored.Concat(_values.Keys).Distinct().ToArray())
            Delete(key);
    }

    /// <summary>Removes an unreadable value, but keeps its file with the suffix ".bad" for later inspection.</summary>
    public void Quarantine(string key) => SetAside(key, ".bad");

    /// <summary>Removes a value, but keeps its file under a name with the given suffix.</summary>
    public void SetAside(string key, string suffix)
    {
        _values[key] = null;
        _unwritten.Remove(key);
        Keep(key, () => folder.SetAside(FileOf(key), suffix));
    }

    /// <summary>Copies a value's file to a name with the given suffix, before the value is replaced.</summary>
    public void KeepCopy(string key, string suffix) => Keep(key, () => folder.KeepCopy(FileOf(key), suffix));

    private string? Find(string key)
    {
        if (_values.TryGetValue(key, out var known))
            return known;
        try
        {
            var data = folder.Read(FileOf(key));
            return _values[key] = data is null ? null : Encoding.UTF8.GetString(data);
        }
        catch (StorageException error)
        {
            log.Warning($"The preference \"{key}\" can't be read: {error.Problem}.");
            return null;
        }
    }

    private void Write(string key, string? value)
    {
        _values[key] = value;
        _unwritten.Add(key);
        foreach (var unwritten in _unwritten.ToArray())
        {
            try
            {
                if (_values[unwritten] is { } text)
                    folder.Write(FileOf(unwritten), Encoding.UTF8.GetBytes(text));
                else
                    folder.Delete(FileOf(unwritten));
                _unwritten.Remove(unwritten);
            }
            catch (StorageException error)
            {
                log.Warning($"The preference \"{unwritten}\" can't be written yet: {error.Problem}.");
            }
        }
    }

    private void Keep(string key, Action keep)
    {
        try
        {
            keep();
        }
        catch (StorageException error)
        {
            log.Warning($"The preference \"{key}\" can't be set aside: {error.Problem}.");
        }
    }

    private static string FileOf(string key) => Uri.EscapeDataString(key) + Extension;

    private static string KeyOf(string file) => Uri.UnescapeDataString(file[..^Extension.Length]);
}
