using System.Security.Cryptography;
using System.Text;
using MsgPack;

namespace Orvane;

/// <summary>
/// Stores encrypted bytes in the preferences. A value that cannot be decrypted reads as null and is moved aside, so that it is
/// not read again on the next launch.
/// </summary>
public static class PrefUtil
{
    public static byte[]? GetBytes(string key)
    {
        var preferences = Game.Current.Preferences;
        var text = preferences.GetText(key);
        if (text.Length == 0)
            return null;
        try
        {
            return Cipher.SharedInstance.DecryptAES256CBC(Convert.FromBase64String(text));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            preferences.Quarantine(key);
            return null;
        }
    }

    public static void SetValue(string key, byte[] data) =>
        Game.Current.Preferences.Set(key, Convert.ToBase64String(Cipher.SharedInstance.EncryptAES256CBC(data)));

    public static Dictionary<string, object?>? GetDictionary(string key) =>
        GetBytes(key) is { } data ? Serializer.UnpackDictionary(data) : null;

    public static void SetValue(string key, Dictionary<string, object> map) => SetValue(key, Serializer.Pack(map));

    /// <summary>Strips NUL characters from the stored string.</summary>
    public static string? GetJsonString(string key) =>
        GetBytes(key) is { } data ? Encoding.UTF8.GetString(data).Replace("\0", "", StringComparison.Ordinal) : null;

    public static void SetJsonString(string key, string text) => SetValue(key, Encoding.UTF8.GetBytes(text));
}
