using System.Text.Json;

namespace Orvane;

/// <summary>
/// The Base64 constants shared with the server: "KEY", "IV", "KEY_SALT" and "DEFAULT_SECRET". They are not built in; the host
/// supplies them from the server's settings.
/// </summary>
public static class CipherPlugin
{
    private static readonly Local<Dictionary<string, string>> Constants = new(() => []);

    /// <param name="json">The server's settings file: an object with the four names.</param>
    internal static void SetConsts(string json) => Constants.Value = JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? [];

    /// <summary>Returns the named constant, or null if it is not set.</summary>
    public static string? GetConst(string name) => Constants.Value.GetValueOrDefault(name);

    /// <summary>Returns the decoded bytes of a constant. Throws if it is not set.</summary>
    public static byte[] Base64Decode(string name) =>
        Convert.FromBase64String(GetConst(name) ?? throw new InvalidOperationException($"The constant \"{name}\" is not set."));
}
