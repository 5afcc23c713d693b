using System.Security.Cryptography;

namespace Orvane.Engine;

/// <summary>Disk cache of downloaded packages, keyed by name and version.</summary>
public sealed class BundleCache(Folder folder)
{
    public bool Has(string name, string version) => folder.Has(FileOf(name, version));

    /// <summary>
    /// Reads a cached package into memory, so that a running game can go on when the disk is removed. Returns null if it is missing or
    /// unreadable; a damaged one is deleted.
    /// </summary>
    /// <param name="checksum">The file's MD5 hash in hexadecimal, or empty if it is not known.</param>
    public Package? Open(string name, string version, string checksum = "")
    {
        var file = FileOf(name, version);
        try
        {
            if (folder.Read(file) is not { } data)
                return null;
            if (checksum.Length == 0 || ChecksumOf(data) == checksum)
                return new Package(new MemoryStream(data));
            folder.Delete(file);
            return null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            return null;
        }
    }

    /// <summary>Throws <see cref="StorageException"/> if the disk is full.</summary>
    public void Store(string name, string version, byte[] package) => folder.Write(FileOf(name, version), package, isReplaceable: true);

    /// <summary>Deletes every cached package except the given ones.</summary>
    public void KeepOnly(IEnumerable<(string Name, string Version)> packages)
    {
        var files = packages.Select(package => FileOf(package.Name, package.Version)).ToHashSet();
        foreach (var file in folder.Names.Where(file => !files.Contains(file)).ToArray())
            TryDelete(() => folder.Delete(file));
    }

    /// <summary>Deletes all packages. Those that another program holds open stay.</summary>
    public void Clear() => KeepOnly([]);

    /// <summary>A leftover file only wastes space.</summary>
    private static void TryDelete(Action delete)
    {
        try
        {
            delete();
        }
        catch (StorageException)
        {
        }
    }

    private static string ChecksumOf(byte[] data) =>
#pragma warning disable CA5351 // Detects accidental damage only.
        Convert.ToHexStringLower(MD5.HashData(data));
#pragma warning restore CA5351

    private static string FileOf(string name, string version) => $"{name}.{version}";
}
