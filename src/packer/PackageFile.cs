using System.IO.Compression;
using Orvane.Files;

namespace Orvane.Packing;

/// <summary>Writes packages deterministically: the same files always give the same bytes.</summary>
internal static class PackageFile
{
    public static byte[] Pack(IEnumerable<(string Path, byte[] Data)> files)
    {
        var package = new MemoryStream();
        Pack(files, package, comment: null);
        return package.ToArray();
    }

    /// <summary>Identifies the files and the way they are packed.</summary>
    public static string Fingerprint(IEnumerable<(string Path, byte[] Data)> files) => BuildCache.Hash(CodeVersion.Packages, Sorted(files));

    /// <summary>Writes a package unless it already holds these files, which the fingerprint in its zip comment tells.</summary>
    public static void Update(string file, IEnumerable<(string Path, byte[] Data)> files)
    {
        var fingerprint = Fingerprint(files);
        if (File.Exists(file))
        {
            using var existing = ZipFile.OpenRead(file);
            if (existing.Comment == fingerprint)
                return;
        }
        Replace(file, stream => Pack(files, stream, fingerprint));
    }

    /// <summary>Writes a file unless it already has this content.</summary>
    public static void Write(string file, byte[] data)
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(data))
            Replace(file, stream => stream.Write(data));
    }

    /// <summary>Replaces a file atomically, so that running programs can keep reading the old one.</summary>
    private static void Replace(string file, Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using (var stream = new FileStream(file + ".new", FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 1 << 16))
            write(stream);
        // A virus scanner may read a package of 100 MB for several seconds.
        Retry.WhileLocked(() => File.Move(file + ".new", file, overwrite: true), seconds: 10);
    }

    private static void Pack(IEnumerable<(string Path, byte[] Data)> files, Stream target, string? comment)
    {
        using var archive = new ZipArchive(target, ZipArchiveMode.Create, leaveOpen: true) { Comment = comment };
        foreach (var (path, data) in Sorted(files))
        {
            // Pictures and sounds are compressed already. Compressing the fonts would slow down every build and every start.
            var isStored = Path.GetExtension(path) is ".png" or ".half" or ".ogg" or ".ttf";
            var entry = archive.CreateEntry(path, isStored ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
            entry.LastWriteTime = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var stream = entry.Open();
            stream.Write(data);
        }
    }

    private static IEnumerable<(string Path, byte[] Data)> Sorted(IEnumerable<(string Path, byte[] Data)> files) =>
        files.OrderBy(file => file.Path, StringComparer.Ordinal);
}
