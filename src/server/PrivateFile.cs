using Orvane.Files;

namespace Orvane.Server;

/// <summary>Creates and changes files that only their owner can read, for storing secrets.</summary>
internal static class PrivateFile
{
    public static void CreateIfMissing(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Retry.WhileLocked(() => new FileStream(path, options).Dispose());
    }

    public static void Write(string path, string text) => Retry.WhileLocked(() => File.WriteAllText(path, text));

    public static void Move(string path, string target, bool overwrite = false) =>
        Retry.WhileLocked(() => File.Move(path, target, overwrite));

    public static void Delete(string path) => Retry.WhileLocked(() => File.Delete(path));

    /// <summary>Renames a damaged file to the first free name of ".bad", ".bad2" and so on, and returns its new path.</summary>
    public static string SetAside(string path) => SetAside(path, path + ".bad");

    /// <summary>Renames a file to a new name, followed by the first number that makes it free, and returns its new path.</summary>
    public static string SetAside(string path, string name)
    {
        var aside = name;
        for (var number = 2; File.Exists(aside); number++)
            aside = $"{name}{number}";
        Move(path, aside);
        return aside;
    }
}
