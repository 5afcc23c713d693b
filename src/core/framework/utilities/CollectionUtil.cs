using System.Collections;
using System.Globalization;

namespace Tessel;

/// <summary>
/// Converts loosely typed decoded values to the requested type: numbers to strings, 64-bit integers to 32-bit integers or enums,
/// strings to dates. Null becomes the type's default or an empty collection.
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

    /// <summary>Narrows an integer to 32 bits and throws on overflow. Other values are returned unchanged.</summary>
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
        LogUtil.LogError("The value is not a valid date.");
        return null;
    }

    public static T? GetValue<T>(IReadOnlyDictionary<string, object?> dictionary, string key) =>
        dictionary.TryGetValue(key, out var value) ? Cast<T>(value) : default;

    public static List<T?> ConvertList<T>(IEnumerable? collection) =>
        collection is null ? [] : [.. collection.Cast<object?>().Select(Cast<T>)];

    public static Dictionary<string, T?> ConvertValues<T>(IReadOnlyDictionary<string, object?>? dictionary) =>
        dictionary?.ToDictionary(pair => pair.Key, pair => Cast<T>(pair.Value)) ?? [];
}
