using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>
/// What client and server must agree on to understand each other, each as Base64 text. Whoever holds the file can speak to the server,
/// so it is readable by its owner alone.
/// </summary>
public sealed record ServerKeys(
    [property: JsonPropertyName("KEY")] string Key,
    [property: JsonPropertyName("IV")] string Iv,
    [property: JsonPropertyName("KEY_SALT")] string KeySalt,
    [property: JsonPropertyName("DEFAULT_SECRET")] string DefaultSecret)
{
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };

    public static ServerKeys Create() => new(Random(32), Random(16), Random(32), Random(32));

    /// <summary>The keys of a server's folder; the first start makes them.</summary>
    public static ServerKeys OpenOrCreate(string folder)
    {
        var path = Path.Combine(folder, "keys.json");
        if (File.Exists(path))
            return Read(path);

        var keys = Create();
        Directory.CreateDirectory(folder);
        // Written beside and renamed, so that a start that was cut short leaves no half a file.
        File.Delete(path + ".new");
        PrivateFile.CreateIfMissing(path + ".new");
        File.WriteAllText(path + ".new", JsonSerializer.Serialize(keys, Indented));
        File.Move(path + ".new", path);
        return keys;
    }

    public static ServerKeys Read(string path)
    {
        using var file = File.OpenRead(path);
        return JsonSerializer.Deserialize<ServerKeys>(file) is { Key: not null, Iv: not null, KeySalt: not null, DefaultSecret: not null } keys
            ? keys
            : throw new FormatException($"{path} lacks one of the keys \"KEY\", \"IV\", \"KEY_SALT\", \"DEFAULT_SECRET\".");
    }

    private static string Random(int length) => Convert.ToBase64String(RandomNumberGenerator.GetBytes(length));
}
