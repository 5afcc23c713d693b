using System.Globalization;

namespace Tessel;

/// <summary>Stores individual strings, flags and numbers in the preferences, encrypted.</summary>
public static class PrefUtil
{
    public static class PrefKey
    {
        public const string AccountPrefKey = "PlayerAccount";
    }

    /// <summary>Returns null if the value is missing or cannot be decrypted.</summary>
    public static string? GetString(string key) => Orvane.PrefUtil.GetJsonString(key);

    public static void SetValue(string key, string text) => Orvane.PrefUtil.SetJsonString(key, text);

    public static bool GetBool(string key, bool defaultValue) => GetString(key) is { } text ? bool.Parse(text) : defaultValue;

    public static void SetBool(string key, bool value) => SetValue(key, value ? bool.TrueString : bool.FalseString);

    public static int GetInt(string key, int defaultValue) =>
        GetString(key) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : defaultValue;

    public static void SetInt(string key, int value) => SetValue(key, value.ToString(CultureInfo.InvariantCulture));

    public static float GetFloat(string key, float defaultValue) =>
        GetString(key) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : defaultValue;

    public static void SetFloat(string key, float value) => SetValue(key, value.ToString(CultureInfo.InvariantCulture));
}
