namespace Orvane.Engine;

/// <summary>
/// A folder in which the running game keeps files that nobody else may read. It comes into being with its first file. A write that is
/// cut short, by a crash or a full disk, leaves the file as it was.
/// </summary>
public sealed class Folder(string path)
{
    private const string Unfinished = ".new";

    public string Path { get; } = path;

    /// <summary>The names of its files, in order.</summary>
    public IEnumerable<string> Names => !Directory.Exists(Path) ? [] : Directory.EnumerateFiles(Path)
        .Select(file => System.IO.Path.GetFileName(file))
        .Where(name => !name.EndsWith(Unfinished, StringComparison.Ordinal))
        .Order(StringComparer.Ordinal);

    /// <summary>Whether this can be the name of a file, and leads nowhere else.</summary>
    public static bool IsPlain(string name) => name is not ("" or "." or "..") && !name.AsSpan().ContainsAny("/\\:\0");

    public Folder Below(string name) => new(PathOf(name));

    /// <summary>Where a file of this name lies. A name may come from outside: one that would lead elsewhere is refused.</summary>
    public string PathOf(string name)
    {
        if (!IsPlain(name))
            throw new ArgumentException("A plain file name is wanted.", nameof(name));
        return System.IO.Path.Combine(Path, name);
    }

    public bool Has(string name) => File.Exists(PathOf(name));

    /// <summary>What the file holds; none when there is no such file.</summary>
    public byte[]? Read(string name)
    {
        var file = PathOf(name);
        return StorageException.Guard(() => File.Exists(file) ? File.ReadAllBytes(file) : null);
    }

    /// <summary>When this returns, the file is on the disk.</summary>
    /// <param name="isReplaceable">What can be had again need not have reached the disk yet.</param>
    public void Write(string name, byte[] data, bool isReplaceable = false)
    {
        var file = PathOf(name);
        StorageException.Guard(() =>
        {
            Directory.CreateDirectory(Path);
            using (var stream = new FileStream(file + Unfinished, ForTheUserAlone()))
            {
                stream.Write(data);
                stream.Flush(flushToDisk: !isReplaceable);
            }
            File.Move(file + Unfinished, file, overwrite: true);
        });
    }

    public void Delete(string name)
    {
        var file = PathOf(name);
        StorageException.Guard(() =>
        {
            if (File.Exists(file))
                File.Delete(file);
        });
    }

    /// <summary>Deletes the folder with everything in it.</summary>
    public void Delete()
    {
        StorageException.Guard(() =>
        {
            if (Directory.Exists(Path))
                Directory.Delete(Path, recursive: true);
        });
    }

    private static FileStreamOptions ForTheUserAlone()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }
}
