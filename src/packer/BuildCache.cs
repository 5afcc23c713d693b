using System.Security.Cryptography;
using System.Text;
using Orvane.Files;

namespace Orvane.Packing;

/// <summary>
/// Stores the results of slow work under a hash of its inputs. Keys contain no absolute paths and writes are atomic, so several
/// checkouts can share one folder, even while they build at the same time. A folder that can't be used only costs time.
/// </summary>
public sealed class BuildCache(string folder)
{
    private static readonly TimeSpan Retention = TimeSpan.FromDays(7);

    private readonly DateTime _now = TimeProvider.System.GetUtcNow().UtcDateTime;
    private int _misses;

    /// <summary>How many results had to be computed.</summary>
    public int Misses => _misses;

    /// <summary>Why results could not be stored, or null.</summary>
    public string? Problem { get; private set; }

    /// <summary>Returns the cached files for these inputs, calling <paramref name="produce"/> if there are none. Thread-safe.</summary>
    /// <param name="version">Identifies the code that does the work.</param>
    public IReadOnlyList<(string Path, byte[] Data)> GetOrAdd(
        string version, IEnumerable<(string Path, byte[] Data)> inputs, Func<IEnumerable<(string Path, byte[] Data)>> produce)
    {
        var entry = Path.Combine(folder, Hash(version, inputs));
        if (Read(entry) is { } cached)
            return cached;
        Interlocked.Increment(ref _misses);
        var files = produce().ToArray();
        Write(entry, files);
        return files;
    }

    /// <summary>Deletes the entries that no build has used for a week.</summary>
    public void Prune()
    {
        Try(() =>
        {
            foreach (var entry in Directory.CreateDirectory(folder).EnumerateFiles()
                .Where(file => _now - file.LastWriteTimeUtc > Retention))
                entry.Delete();
        });
    }

    internal static string Hash(string version, IEnumerable<(string Path, byte[] Data)> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(version));
        foreach (var (path, data) in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"\n{path}\n{data.Length}\n"));
            hash.AppendData(data);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    /// <summary>An entry ends with the hash of what precedes it. One that was truncated or overwritten is a missing one.</summary>
    private List<(string, byte[])>? Read(string entry)
    {
        byte[]? data = null;
        if (File.Exists(entry))
            Try(() => data = File.ReadAllBytes(entry));
        if (data is not { Length: > SHA256.HashSizeInBytes }
            || !SHA256.HashData(data.AsSpan(..^SHA256.HashSizeInBytes)).AsSpan().SequenceEqual(data.AsSpan(^SHA256.HashSizeInBytes..)))
            return null;

        // The write time doubles as the time of last use.
        if (_now - File.GetLastWriteTimeUtc(entry) > TimeSpan.FromDays(1))
            Try(() => File.SetLastWriteTimeUtc(entry, _now));
        var files = new List<(string, byte[])>();
        using var reader = new BinaryReader(new MemoryStream(data));
        for (var count = reader.ReadInt32(); count > 0; count--)
            files.Add((reader.ReadString(), reader.ReadBytes(reader.ReadInt32())));
        return files;
    }

    private void Write(string entry, (string Path, byte[] Data)[] files)
    {
        var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        writer.Write(files.Length);
        foreach (var (path, content) in files)
        {
            writer.Write(path);
            writer.Write(content.Length);
            writer.Write(content);
        }
        writer.Write(SHA256.HashData(data.GetBuffer().AsSpan(0, (int)data.Length)));
        Problem = Try(() =>
        {
            Directory.CreateDirectory(folder);
            var temporary = $"{entry}.{Guid.NewGuid():N}";
            File.WriteAllBytes(temporary, data.ToArray());
            Retry.WhileLocked(() => File.Move(temporary, entry, overwrite: true));
        }) ?? Problem;
    }

    /// <summary>Returns the reason if the work failed.</summary>
    private static string? Try(Action work)
    {
        try
        {
            work();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }
}
