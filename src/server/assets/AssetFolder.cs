using System.Globalization;

namespace Orvane.Server;

/// <summary>
/// The files that games download, a folder for each version. A web host serves them as they are; a game without a network asks here, over
/// a line that is as slow as a real one and has its bad days too.
/// </summary>
public sealed class AssetFolder(string folder)
{
    /// <summary>Bytes a second for each file.</summary>
    private const double Speed = 4e6;

    /// <summary>Where a server has the folder, and the name by which its faults are called.</summary>
    public const string Place = "/assets";

    /// <summary>The newest version, "major.minor"; none when there is nothing to download.</summary>
    public string? Version => !Directory.Exists(folder) ? null : Directory.GetDirectories(folder).Order(StringComparer.Ordinal)
        .Select(version => string.Join('.', Path.GetFileName(version).Split('_').Select(number => int.Parse(number, CultureInfo.InvariantCulture))))
        .LastOrDefault();

    /// <param name="path">As it stands in the address: "/assets/001_000/android/records".</param>
    public Reply Get(string path, Faults faults)
    {
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var file = Path.GetFullPath(path[Place.Length..].TrimStart('/'), root);
        var fault = faults.Take([Place, path]);
        if (fault?.Kind is Faults.Kind.Away)
            return new Reply(0, []);
        if (fault?.Kind is Faults.Kind.ServerError or Faults.Kind.Maintenance)
            return new Reply(500, []);
        if (!file.StartsWith(root, StringComparison.Ordinal) || !File.Exists(file))
            return new Reply(404, []);

        var data = File.ReadAllBytes(file);
        return new Reply(200, fault?.Kind is Faults.Kind.Garbage ? [.. data.Reverse()] : data)
        {
            IsLost = fault?.Kind is Faults.Kind.DropReply,
            Runtime = TimeSpan.FromSeconds(data.Length / Speed) + (fault?.Delay ?? TimeSpan.Zero),
        };
    }
}
