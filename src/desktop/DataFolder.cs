namespace Orvane.Desktop;

/// <summary>The folder in which a game keeps everything. One program at a time may use it.</summary>
internal sealed class DataFolder : IDisposable
{
    private readonly FileStream _lock;
    private readonly bool _isTemporary;

    private DataFolder(string path, bool isTemporary, FileStream holding)
    {
        Path = path;
        _isTemporary = isTemporary;
        _lock = holding;
    }

    public string Path { get; }

    /// <summary>None when another program has the folder.</summary>
    /// <param name="isTemporary">Whether the folder goes when the game ends.</param>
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
