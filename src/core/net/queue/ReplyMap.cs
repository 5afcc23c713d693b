using System.Globalization;

namespace Orvane.Nets;

/// <summary>Typed access to response maps. A missing key or a value of the wrong type throws an exception that names the key.</summary>
public static class ReplyMap
{
    public static string Text(this Dictionary<string, object?> map, string key) => Value(map, key) as string ?? throw WrongType(key);

    /// <summary>Also accepts a number encoded as a string.</summary>
    public static int Int(this Dictionary<string, object?> map, string key) => checked((int)map.Long(key));

    /// <inheritdoc cref="Int"/>
    public static long Long(this Dictionary<string, object?> map, string key) => ToLong(Value(map, key), key);

    /// <summary>Reads null as 0. The key must still be present.</summary>
    public static int IntOrZero(this Dictionary<string, object?> map, string key) => Value(map, key) is null ? 0 : map.Int(key);

    public static float Float(this Dictionary<string, object?> map, string key) => Value(map, key) switch
    {
        double number => (float)number,
        float number => number,
        long or int or string => ToFloat(map[key]!),
        _ => throw WrongType(key),
    };

    public static bool Flag(this Dictionary<string, object?> map, string key) => Value(map, key) as bool? ?? throw WrongType(key);

    /// <summary>Unix seconds as a date in the player's time zone.</summary>
    public static DateTime Time(this Dictionary<string, object?> map, string key) => UnixTime.FromUnixTime(map.Long(key));

    /// <summary>Like <see cref="Time"/>, but null and 0 mean "not set" and give <see cref="DateTime.MinValue"/>.</summary>
    public static DateTime TimeIfSet(this Dictionary<string, object?> map, string key) =>
        Value(map, key) is not null && map.Long(key) > 0 ? map.Time(key) : default;

    /// <summary>Parses a date string ("2026-04-01T00:00:00Z") and converts it to the player's time zone.</summary>
    public static DateTime Date(this Dictionary<string, object?> map, string key) =>
        DateTime.TryParse(map.Text(key), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date)
            ? date
            : throw WrongType(key);

    public static Dictionary<string, object?> Map(this Dictionary<string, object?> map, string key) =>
        Value(map, key) as Dictionary<string, object?> ?? throw WrongType(key);

    public static List<object?> List(this Dictionary<string, object?> map, string key) =>
        Value(map, key) as List<object?> ?? throw WrongType(key);

    /// <summary>Reads a list of maps.</summary>
    public static Dictionary<string, object?>[] Maps(this Dictionary<string, object?> map, string key) =>
        [.. map.List(key).Select(item => item as Dictionary<string, object?> ?? throw WrongType(key))];

    /// <summary>Reads a list of maps, treating a missing list as empty.</summary>
    public static Dictionary<string, object?>[] MapsIfAny(this Dictionary<string, object?> map, string key) =>
        map.GetValueOrDefault(key) is null ? [] : map.Maps(key);

    public static int[] Ints(this Dictionary<string, object?> map, string key) =>
        [.. map.List(key).Select(item => checked((int)ToLong(item, key)))];

    /// <summary>A map whose keys are numbers: {"1": 0, "5": 12}.</summary>
    public static Dictionary<int, int> IntMap(this Dictionary<string, object?> map, string key) =>
        map.Map(key).ToDictionary(pair => int.Parse(pair.Key, CultureInfo.InvariantCulture), pair => checked((int)ToLong(pair.Value, key)));

    private static object? Value(Dictionary<string, object?> map, string key) =>
        map.TryGetValue(key, out var value) ? value : throw new FormatException($"The response has no \"{key}\".");

    private static long ToLong(object? value, string key) => value switch
    {
        long number => number,
        int number => number,
        double number when Math.Truncate(number) == number => checked((long)number),
        string text when long.TryParse(text, CultureInfo.InvariantCulture, out var number) => number,
        _ => throw WrongType(key),
    };

    private static float ToFloat(object value) => Convert.ToSingle(value, CultureInfo.InvariantCulture);

    private static FormatException WrongType(string key) => new($"The response's \"{key}\" has the wrong type.");
}
