using System.Collections;
using System.Globalization;

namespace Tessel;

/// <summary>
/// Turns the loosely typed values of a decoder into what the reader expects: numbers into texts, 64-bit numbers into 32-bit ones or
/// enumerations, texts into dates. What is missing becomes the type's default, or an empty collection.
/// </summary>
public static class CollectionUtil
{
    public static T? Cast<T>(object? value)
    {
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        if (value is null)
            return default;
        if (type == typeof(string))
            return (T?)(object?)Convert.ToString(value, CultureInfo.InvariantCulture);
        if (type == typeof(int))
            return (T)CastInt(value);
        if (type.IsEnum)
            return (T)Enum.ToObject(type, CastInt(value));
        if (type == typeof(float))
            return (T)(object)CastFloat(value);
        if (type == typeof(DateTime))
            return CastDateTime(value) is { } date ? (T)(object)date : default;
        return (T)value;
    }

    /// <summary>Other values than whole numbers pass unchanged; a number that does not fit is an error.</summary>
    public static object CastInt(object value) => value switch
    {
        long whole => checked((int)whole),
        uint whole => checked((int)whole),
        _ => value,
    };

    public static float CastFloat(object value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);

    public static DateTime? CastDateTime(object value)
    {
        if (value is string text && DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date))
            return date;
        LogUtil.LogError("A value is no date.");
        return null;
    }

    public static T? GetValue<T>(IReadOnlyDictionary<string, object?> dictionary, string key) =>
        dictionary.TryGetValue(key, out var value) ? Cast<T>(value) : default;

    public static List<T?> ConvertList<T>(IEnumerable? collection) => collection is null ? [] : [.. collection.Cast<object?>().Select(Cast<T>)];

    public static Dictionary<string, T?> ConvertValues<T>(IReadOnlyDictionary<string, object?>? dictionary) =>
        dictionary?.ToDictionary(pair => pair.Key, pair => Cast<T>(pair.Value)) ?? [];
}
