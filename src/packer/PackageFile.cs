using System.IO.Compression;

namespace Orvane.Packing;

/// <summary>Writes packages deterministically: the same files always give the same bytes.</summary>
internal static class PackageFile
{
    public static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        var package = new MemoryStream();
        using (var archive = new ZipArchive(package, ZipArchiveMode.Create))
        {
            foreach (var (path, data) in files.OrderBy(file => file.Key, StringComparer.Ordinal))
            {
                // Pictures and sounds are compressed already. Compressing the fonts would slow down every build and every start.
                var isStored = Path.GetExtension(path) is ".png" or ".ogg" or ".ttf";
                var entry = archive.CreateEntry(path, isStored ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var stream = entry.Open();
                stream.Write(data);
            }
        }
        return package.ToArray();
    }

    /// <summary>Skips a file that already has this content. Replaces it atomically, so running programs can keep reading the old one.</summary>
    public static void Write(string file, byte[] data)
    {
        if (File.Exists(file) && new FileInfo(file).Length == data.Length && File.ReadAllBytes(file).AsSpan().SequenceEqual(data))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".new", data);
        File.Move(file + ".new", file, overwrite: true);
    }
}
