using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>The Base64 keys shared by client and server. The file grants access to the server, so only its owner can read it.</summary>
public sealed record ServerKeys(
    [property: JsonPropertyName("KEY")] string Key,
    [property: JsonPropertyName("IV")] string Iv,
    [property: JsonPropertyName("KEY_SALT")] string KeySalt,
    [property: JsonPropertyName("DEFAULT_SECRET")] string DefaultSecret)
{
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    public static ServerKeys Create() => new(Random(32), Random(16), Random(32), Random(32));

    public static string PathIn(string folder) => Path.Combine(folder, "keys.json");

    /// <summary>Reads the keys in a server's data folder, creating them on the first start.</summary>
    /// <param name="replaceDamaged">Sets damaged keys aside and creates new ones. Accounts do not depend on the keys.</param>
    /// <exception cref="StartupException">The file cannot be read or written, or is damaged.</exception>
    public static ServerKeys OpenOrCreate(string folder, bool replaceDamaged = false)
    {
        var path = PathIn(folder);
        return StartupException.Guard(path, () =>
        {
            if (replaceDamaged && File.Exists(path) && TryRead(path) is null)
                Console.Error.WriteLine($"{path} was damaged and is kept as {PrivateFile.SetAside(path)}. Created new keys.");
            if (!File.Exists(path))
                Create().Write(path);
            return Read(path);
        });
    }

    /// <exception cref="StartupException">The file cannot be read or does not hold valid keys.</exception>
    public static ServerKeys Read(string path) =>
        StartupException.Guard(path, () => TryRead(path)) ?? throw new StartupException(path, StartupProblem.InvalidKeys);

    /// <summary>Returns null if the file is missing or does not hold valid keys.</summary>
    public static ServerKeys? TryRead(string path)
    {
        try
        {
            var keys = File.Exists(path) ? JsonSerializer.Deserialize<ServerKeys>(File.ReadAllText(path)) : null;
            return keys is not null && keys.IsValid() ? keys : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool IsValid() => LengthOf(Key) == 32 && LengthOf(Iv) == 16 && LengthOf(KeySalt) > 0 && LengthOf(DefaultSecret) == 32;

    private static int LengthOf(string? key) => Base64.IsValid(key, out var length) ? length : 0;

    /// <summary>Writes a temporary file and renames it, so that an interrupted start leaves no partial file.</summary>
    private void Write(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.Delete(path + ".new");
        PrivateFile.CreateIfMissing(path + ".new");
        File.WriteAllText(path + ".new", JsonSerializer.Serialize(this, Indented));
        File.Move(path + ".new", path);
    }

    private static string Random(int length) => Convert.ToBase64String(RandomNumberGenerator.GetBytes(length));
}
