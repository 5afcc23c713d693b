namespace Orvane.Server;

/// <summary>Creates files that only their owner can read, for storing secrets.</summary>
internal static class PrivateFile
{
    public static void CreateIfMissing(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var _ = new FileStream(path, options);
    }

    /// <summary>Renames a damaged file to the first free name of ".bad", ".bad2" and so on, and returns its new path.</summary>
    public static string SetAside(string path) => SetAside(path, path + ".bad");

    /// <summary>Renames a file to a new name, followed by the first number that makes it free, and returns its new path.</summary>
    public static string SetAside(string path, string name)
    {
        var aside = name;
        for (var number = 2; File.Exists(aside); number++)
            aside = $"{name}{number}";
        File.Move(path, aside);
        return aside;
    }
}
