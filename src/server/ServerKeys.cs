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

    /// <summary>Reads the keys in a server's data folder, creating them on the first start.</summary>
    public static ServerKeys OpenOrCreate(string folder)
    {
        var path = Path.Combine(folder, "keys.json");
        if (File.Exists(path))
            return Read(path);

        var keys = Create();
        Directory.CreateDirectory(folder);
        // Write to a temporary file and rename it, so that an interrupted start leaves no partial file.
        File.Delete(path + ".new");
        PrivateFile.CreateIfMissing(path + ".new");
        File.WriteAllText(path + ".new", JsonSerializer.Serialize(keys, Indented));
        File.Move(path + ".new", path);
        return keys;
    }

    public static ServerKeys Read(string path)
    {
        using var file = File.OpenRead(path);
        return JsonSerializer.Deserialize<ServerKeys>(
            file) is { Key: not null, Iv: not null, KeySalt: not null, DefaultSecret: not null } keys
            ? keys
            : throw new FormatException($"{path} lacks one of the keys \"KEY\", \"IV\", \"KEY_SALT\", \"DEFAULT_SECRET\".");
    }

    private static string Random(int length) => Convert.ToBase64String(RandomNumberGenerator.GetBytes(length));
}
