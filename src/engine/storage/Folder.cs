namespace Orvane.Engine;

/// <summary>
/// A folder of files that only the current user can read, created with its first file. Unless data is replaceable, writes are atomic:
/// a crash or a full disk leaves the previous contents.
/// </summary>
public sealed class Folder(string path)
{
    private const string TemporarySuffix = ".new";

    public string Path { get; } = path;

    /// <summary>The names of its files, sorted.</summary>
    public IEnumerable<string> Names => !Directory.Exists(Path) ? [] : Directory.EnumerateFiles(Path)
        .Select(file => System.IO.Path.GetFileName(file))
        .Order(StringComparer.Ordinal);

    /// <summary>Whether this is a plain file name that cannot escape the folder.</summary>
    public static bool IsPlainName(string name) => name is not ("" or "." or "..") && !name.AsSpan().ContainsAny("/\\:\0");

    public Folder Subfolder(string name) => new(PathOf(name));

    /// <summary>The path of a file in this folder. Names may be untrusted: one that would escape the folder throws.</summary>
    public string PathOf(string name)
    {
        if (!IsPlainName(name))
            throw new ArgumentException("Expected a plain file name.", nameof(name));
        return System.IO.Path.Combine(Path, name);
    }

    public bool Has(string name) => File.Exists(PathOf(name));

    /// <summary>The file's contents, or null if it does not exist.</summary>
    public byte[]? Read(string name)
    {
        var file = PathOf(name);
        return StorageException.Guard(() => File.Exists(file) ? File.ReadAllBytes(file) : null);
    }

    /// <summary>Writes the file atomically and flushes it to disk.</summary>
    /// <param name="isReplaceable">
    /// Does neither, for data that can be replaced and is checked when it is read. An atomic write renames a new file, and may have to wait
    /// until a virus scanner has read it.
    /// </param>
    public void Write(string name, byte[] data, bool isReplaceable = false)
    {
        var file = PathOf(name);
        var written = isReplaceable ? file : file + TemporarySuffix;
        StorageException.Guard(() =>
        {
            Directory.CreateDirectory(Path);
            using var stream = new FileStream(written, OwnerOnlyOptions());
            stream.Write(data);
            stream.Flush(flushToDisk: !isReplaceable);
        });
        if (!isReplaceable)
            StorageException.Guard(() => File.Move(written, file, overwrite: true));
    }

    /// <summary>Renames a file, if it exists, by appending a suffix such as ".bad" and, if that name is taken, a number.</summary>
    public void SetAside(string name, string suffix)
    {
        if (Has(name))
            StorageException.Guard(() => File.Move(PathOf(name), PathOf(NameAside(name, suffix))));
    }

    /// <summary>Copies a file, if it exists, to a name like that of <see cref="SetAside"/>.</summary>
    public void KeepCopy(string name, string suffix)
    {
        if (Read(name) is { } data)
            Write(NameAside(name, suffix), data);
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

    private string NameAside(string name, string suffix)
    {
        var aside = name + suffix;
        for (var number = 2; Has(aside); number++)
            aside = $"{name}{suffix}{number}";
        return aside;
    }

    private static FileStreamOptions OwnerOnlyOptions()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }
}
