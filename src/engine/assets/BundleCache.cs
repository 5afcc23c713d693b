namespace Orvane.Engine;

/// <summary>Packages that were fetched, kept on the disk by their names and versions until they are fetched in a newer one.</summary>
public sealed class BundleCache(Folder folder)
{
    public bool Has(string name, string version) => folder.Has(FileOf(name, version));

    /// <summary>A kept package; none when there is no such package, or it can't be read.</summary>
    public Package? Open(string name, string version)
    {
        try
        {
            return Has(name, version) ? Package.Open(folder.PathOf(FileOf(name, version))) : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>A disk that has no room is a <see cref="StorageException"/>.</summary>
    public void Store(string name, string version, byte[] package) => folder.Write(FileOf(name, version), package, isReplaceable: true);

    /// <summary>Makes room: whatever is not among the given ones goes.</summary>
    public void KeepOnly(IEnumerable<(string Name, string Version)> packages)
    {
        var files = packages.Select(package => FileOf(package.Name, package.Version)).ToHashSet();
        foreach (var file in folder.Names.Where(file => !files.Contains(file)).ToArray())
        {
            try
            {
                folder.Delete(file);
            }
            catch (StorageException)
            {
                // It takes room, nothing else.
            }
        }
    }

    public void Clear() => folder.Delete();

    private static string FileOf(string name, string version) => $"{name}.{version}";
}
