namespace Orvane;

public static class DirectoryUtil
{
    /// <summary>Copies a directory's files and, optionally, its subdirectories. Throws if a destination file already exists.</summary>
    public static void Copy(string source, string destination, bool copySubdirectories)
    {
        if (!Directory.Exists(source))
            throw new DirectoryNotFoundException($"Source directory does not exist or could not be found: {source}");
        Directory.CreateDirectory(destination);
        foreach (var file in Directory.GetFiles(source))
            File.Copy(file, Path.Combine(destination, Path.GetFileName(file)));
        if (!copySubdirectories)
            return;
        foreach (var folder in Directory.GetDirectories(source))
            Copy(folder, Path.Combine(destination, Path.GetFileName(folder)), copySubdirectories);
    }
}
