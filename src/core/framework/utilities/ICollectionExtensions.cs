using System.Collections;

namespace Tessel;

/// <summary>
/// Reads decoded dictionaries: <c>reply.Value&lt;int&gt;("level")</c>. See <see cref="CollectionUtil"/> for the conversions.
/// </summary>
public static class ICollectionExtensions
{
    public static bool IsContains(this IReadOnlyDictionary<string, object?> dictionary, string? key) =>
        !string.IsNullOrEmpty(key) && dictionary.TryGetValue(key, out var value) && value is not null;

    public static T? Value<T>(this IReadOnlyDictionary<string, object?> dictionary, string key) =>
        dictionary.IsContains(key) ? CollectionUtil.Cast<T>(dictionary[key]) : default;

    public static List<T?> List<T>(this IReadOnlyDictionary<string, object?> dictionary, string key) =>
        CollectionUtil.ConvertList<T>(dictionary.IsContains(key) ? dictionary[key] as IEnumerable : null);

    public static List<T?> ToList<T>(this IList list) => CollectionUtil.ConvertList<T>(list);

    public static Dictionary<string, T?> Dictionary<T>(this IReadOnlyDictionary<string, object?> dictionary, string key) =>
        (dictionary.IsContains(key) ? dictionary[key] as IDictionary : null)?.ToDictionary<T>() ?? [];

    public static Dictionary<string, T?> ToDictionary<T>(this IDictionary dictionary)
    {
        var converted = new Dictionary<string, T?>();
        foreach (DictionaryEntry pair in dictionary)
            converted[CollectionUtil.Cast<string>(pair.Key)!] = CollectionUtil.Cast<T>(pair.Value);
        return converted;
    }
}
