/*
 * Maps each path to a function that returns its bytes, so zip and in-memory files share one
 * lookup. Zip entries are decompressed into a new array on each read, while in-memory files return
 * the array they were given. Disposing closes the archive and its stream.
 */
using System.IO.Compression;

namespace Orvane.Engine;

/// <summary>A set of files by path ("pictures/kit/button_ok.png"), in a zip file or in memory. Thread-safe.</summary>
public sealed class Package : IDisposable
{
    private readonly ZipArchive? _archive;
    private readonly Dictionary<string, Func<byte[]>> _files;
    private readonly Lock _reading = new();

    public Package(Stream stream)
    {
        _archive = new ZipArchive(stream);
        _files = _archive.Entries.ToDictionary(entry => entry.FullName, entry => (Func<byte[]>)(() => Read(entry)));
    }

    public Package(IEnumerable<KeyValuePair<string, byte[]>> files) =>
        _files = files.ToDictionary(file => file.Key, file => (Func<byte[]>)(() => file.Value));

    public static Package Open(string file)
    {
        var stream = File.OpenRead(file);
        try
        {
            return new Package(stream);
        }
        catch (InvalidDataException)
        {
            // No package exists yet to own the stream, so the file would otherwise stay open.
            stream.Dispose();
            throw;
        }
    }

    public IEnumerable<string> Paths => _files.Keys;

    public bool Has(string path) => _files.ContainsKey(path);

    public byte[]? Read(string path) => _files.GetValueOrDefault(path)?.Invoke();

    public void Dispose() => _archive?.Dispose();

    private byte[] Read(ZipArchiveEntry entry)
    {
        // Entries share the archive's one stream, so concurrent reads would move each other's
        // position.
        lock (_reading)
        {
            var data = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(data);
            return data;
        }
    }
}
