using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;

namespace Orvane.Server;

/// <summary>
/// The downloadable assets, one folder per version. The web host serves the files directly; in-process games call <see
/// cref="Get"/>, which simulates transfer time and faults.
/// </summary>
public sealed class AssetFolder(string folder)
{
    /// <summary>The simulated speed per file, in bytes per second.</summary>
    private const double BytesPerSecond = 4e6;

    /// <summary>The URL path of the assets. As a fault's path, it matches every asset.</summary>
    public const string UrlPath = "/assets";

    /// <summary>
    /// The newest version, "major.minor.content", or null if there are no assets. The last number follows from the files, so that
    /// changed content leads running games to the title, where they load it.
    /// </summary>
    public string? Version => !Directory.Exists(folder) ? null : Directory.GetDirectories(folder).Order(StringComparer.Ordinal)
        .Select(version => string.Join('.', Path.GetFileName(version).Split('_')
            .Select(number => int.Parse(number, CultureInfo.InvariantCulture)).Append(ContentNumberOf(version))))
        .LastOrDefault();

    /// <summary>Derived from the manifest, which lists the hashes of all other files. It has the name of its folder.</summary>
    private static int ContentNumberOf(string version)
    {
        var manifests = Directory.GetDirectories(version).Select(platform => Path.Combine(platform, Path.GetFileName(platform)));
        var hash = SHA256.HashData([.. manifests.Where(File.Exists).Order(StringComparer.Ordinal).SelectMany(File.ReadAllBytes)]);
        return BinaryPrimitives.ReadInt32LittleEndian(hash) & int.MaxValue;
    }

    /// <param name="path">The URL path, such as "/assets/001_000/android/records".</param>
    public Reply Get(string path, Faults faults)
    {
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var file = Path.GetFullPath(path[UrlPath.Length..].TrimStart('/'), root);
        var fault = faults.Take([UrlPath, path]);
        if (fault?.Kind is Faults.Kind.Unreachable)
            return new Reply(0, []);
        if (fault?.Kind is Faults.Kind.ServerError or Faults.Kind.Maintenance)
            return new Reply(500, []);
        if (!file.StartsWith(root, StringComparison.Ordinal) || !File.Exists(file))
            return new Reply(404, []);

        var data = File.ReadAllBytes(file);
        return new Reply(200, fault?.Kind is Faults.Kind.Garbage ? [.. data.Reverse()] : data)
        {
            IsLost = fault?.Kind is Faults.Kind.DropReply,
            Runtime = TimeSpan.FromSeconds(data.Length / BytesPerSecond) + (fault?.Delay ?? TimeSpan.Zero) + faults.Latency,
        };
    }
}
