namespace Orvane.Desktop;

/// <summary>The game's data folder, locked so that only one process uses it at a time.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly FileStream _lock;
    private readonly bool _isTemporary;

    private DataFolder(string path, bool isTemporary, FileStream lockFile)
    {
        Path = path;
        _isTemporary = isTemporary;
        _lock = lockFile;
    }

    public string Path { get; }

    /// <summary>Locks the folder. Returns null if another process holds the lock.</summary>
    /// <param name="isTemporary">Whether to delete the folder on disposal.</param>
    public static DataFolder? TryOpen(string path, bool isTemporary = false)
    {
        Directory.CreateDirectory(path);
        try
        {
            var file = System.IO.Path.Combine(path, "lock");
            return new DataFolder(path, isTemporary, new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        _lock.Dispose();
        if (_isTemporary)
            Directory.Delete(Path, recursive: true);
    }
}
