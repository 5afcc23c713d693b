using System.Text.Json;

namespace Orvane;

/// <summary>
/// The constants that the game shares with its server: "KEY", "IV", "KEY_SALT" and "DEFAULT_SECRET", each as Base64 text. None of them is
/// built in: the host hands them over from the server's settings.
/// </summary>
public static class CipherPlugin
{
    private static readonly Local<Dictionary<string, string>> Constants = new(() => []);

    /// <param name="json">The server's settings file: an object with the four names.</param>
    internal static void SetConsts(string json) => Constants.Value = JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? [];

    /// <summary>None when there is no constant of this name.</summary>
    public static string? GetConst(string name) => Constants.Value.GetValueOrDefault(name);

    /// <summary>The bytes of a constant. Without it nobody can be talked to.</summary>
    public static byte[] Base64Decode(string name) =>
        Convert.FromBase64String(GetConst(name) ?? throw new InvalidOperationException($"The constant \"{name}\" is not set."));
}
