using System.Security.Cryptography;
using System.Text;

namespace Orvane.Packing;

/// <summary>
/// Stores the results of slow work under a hash of its inputs. Keys contain no absolute paths and writes are atomic, so several
/// checkouts can share one folder, even while they build at the same time.
/// </summary>
public sealed class BuildCache(string folder)
{
    private static readonly TimeSpan Retention = TimeSpan.FromDays(7);

    private readonly DateTime _now = TimeProvider.System.GetUtcNow().UtcDateTime;
    private int _misses;

    /// <summary>How many results had to be computed.</summary>
    public int Misses => _misses;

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
        foreach (var entry in Directory.CreateDirectory(folder).EnumerateFiles().Where(file => _now - file.LastWriteTimeUtc > Retention))
            entry.Delete();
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

    private List<(string, byte[])>? Read(string entry)
    {
        try
        {
            if (!File.Exists(entry))
                return null;
            // The write time doubles as the time of last use.
            if (_now - File.GetLastWriteTimeUtc(entry) > TimeSpan.FromDays(1))
                File.SetLastWriteTimeUtc(entry, _now);
            var files = new List<(string, byte[])>();
            using var reader = new BinaryReader(File.OpenRead(entry));
            for (var count = reader.ReadInt32(); count > 0; count--)
            {
                var (path, data) = (reader.ReadString(), new byte[reader.ReadInt32()]);
                reader.BaseStream.ReadExactly(data);
                files.Add((path, data));
            }
            return files;
        }
        catch (IOException)
        {
            // Truncated, or just pruned by another build.
            return null;
        }
    }

    private void Write(string entry, (string Path, byte[] Data)[] files)
    {
        Directory.CreateDirectory(folder);
        var temporary = $"{entry}.{Guid.NewGuid():N}";
        using (var writer = new BinaryWriter(File.Create(temporary)))
        {
            writer.Write(files.Length);
            foreach (var (path, data) in files)
            {
                writer.Write(path);
                writer.Write(data.Length);
                writer.Write(data);
            }
        }
        File.Move(temporary, entry, overwrite: true);
    }
}
