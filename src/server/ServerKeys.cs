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

    /// <summary>
    /// Reads the keys in a server's data folder. If the file is missing or damaged, it is restored from the database, which holds a copy.
    /// Only a server without a database gets new keys, because the other players' games know the server by its keys.
    /// </summary>
    /// <param name="replaceLost">Creates new keys even then, so that a game can always start the server that it hosts.</param>
    /// <exception cref="StartupException">The file cannot be read or written, or there are no valid keys.</exception>
    public static ServerKeys OpenOrCreate(string folder, bool replaceLost = false)
    {
        var path = PathIn(folder);
        return StartupException.Guard(path, () =>
        {
            if (TryRead(path) is { } keys)
                return keys;
            var isNew = !File.Exists(path) && !DatabaseFile.Exists(folder);
            var copy = TryParse(DatabaseFile.FindKeys(folder));
            if (copy is null && !isNew && !replaceLost)
                throw new StartupException(path, StartupProblem.InvalidKeys);
            var state = File.Exists(path) ? $"was damaged and is kept as {PrivateFile.SetAside(path)}" : "was missing";
            if (!isNew)
                Console.Error.WriteLine($"{path} {state}. {(copy is null ? "Created new keys" : "Restored the keys from the database")}.");
            keys = copy ?? Create();
            keys.Write(path);
            return keys;
        });
    }

    /// <summary>Returns the keys of the server in a data folder, or null if it has none.</summary>
    public static ServerKeys? Find(string folder) => TryRead(PathIn(folder)) ?? TryParse(DatabaseFile.FindKeys(folder));

    /// <exception cref="StartupException">The file cannot be read or does not hold valid keys.</exception>
    public static ServerKeys Read(string path) =>
        StartupException.GuardRead(path, () => TryRead(path)) ?? throw new StartupException(path, StartupProblem.InvalidKeys);

    /// <summary>The content of the file. It is secret.</summary>
    internal string ToText() => JsonSerializer.Serialize(this, Indented);

    /// <summary>Returns null if the file is missing or does not hold valid keys.</summary>
    private static ServerKeys? TryRead(string path) => File.Exists(path) ? TryParse(File.ReadAllText(path)) : null;

    private static ServerKeys? TryParse(string? text)
    {
        try
        {
            var keys = text is null ? null : JsonSerializer.Deserialize<ServerKeys>(text);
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
        PrivateFile.Delete(path + ".new");
        PrivateFile.CreateIfMissing(path + ".new");
        PrivateFile.Write(path + ".new", ToText());
        PrivateFile.Move(path + ".new", path);
    }

    private static string Random(int length) => Convert.ToBase64String(RandomNumberGenerator.GetBytes(length));
}
