using System.IO.Compression;

namespace Orvane.Engine;

/// <summary>Files of the game by their paths ("pictures/kit/button_ok.png"), packed into one zip file. Threads may share it.</summary>
public sealed class Package : IDisposable
{
    private readonly ZipArchive _archive;
    private readonly Dictionary<string, ZipArchiveEntry> _entries;
    private readonly Lock _reading = new();

    public Package(Stream stream)
    {
        _archive = new ZipArchive(stream);
        _entries = _archive.Entries.ToDictionary(entry => entry.FullName);
    }

    public static Package Open(string file) => new(File.OpenRead(file));

    public IEnumerable<string> Paths => _entries.Keys;

    public bool Has(string path) => _entries.ContainsKey(path);

    public byte[]? Read(string path)
    {
        if (!_entries.TryGetValue(path, out var entry))
            return null;
        lock (_reading)
        {
            var data = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(data);
            return data;
        }
    }

    public void Dispose() => _archive.Dispose();
}
