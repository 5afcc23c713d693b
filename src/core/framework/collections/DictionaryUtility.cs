/*
 * Lets a field stay null until its first entry: Add takes it by ref to allocate, while lookups and
 * Remove answer false on null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Orvane.Collections;

/// <summary>
/// Helpers that treat a null dictionary as empty and allocate it on the first add. Do not modify the shared empty instance.
/// </summary>
public static class DictionaryUtility
{
    public static Dictionary<TKey, T> Empty<TKey, T>()
        where TKey : notnull => EmptyCache<TKey, T>.Dictionary;

    public static Dictionary<TKey, T> EmptyIfNull<TKey, T>(Dictionary<TKey, T>? dictionary)
        where TKey : notnull => dictionary ?? Empty<TKey, T>();

    /// <summary>Stores the value, replacing an existing one.</summary>
    public static void Add<TKey, T>([NotNull] ref Dictionary<TKey, T>? dictionary, TKey key, T value)
        where TKey : notnull => (dictionary ??= [])[key] = value;

    public static bool Remove<TKey, T>(ref Dictionary<TKey, T>? dictionary, TKey key)
        where TKey : notnull => dictionary?.Remove(key) == true;

    public static void Clear<TKey, T>(ref Dictionary<TKey, T>? dictionary)
        where TKey : notnull
    {
        // This compares references. The shared instance is dropped, not cleared, so the next Add
        // allocates a dictionary for the caller; any other is emptied in place.
        if (dictionary == Empty<TKey, T>())
            dictionary = null;
        else
            dictionary?.Clear();
    }

    public static bool ContainsKey<TKey, T>(Dictionary<TKey, T>? dictionary, TKey key)
        where TKey : notnull => dictionary?.ContainsKey(key) == true;

    public static bool TryGetValue<TKey, T>(Dictionary<TKey, T>? dictionary, TKey key, [MaybeNullWhen(false)] out T value)
        where TKey : notnull
    {
        // Needed because a null dictionary skips the call that would assign value; null == true
        // then gives false.
        value = default;
        return dictionary?.TryGetValue(key, out value) == true;
    }

    private static class EmptyCache<TKey, T>
        where TKey : notnull
    {
        /// <summary>
        /// Static fields exist once per constructed generic type, so each pair of TKey and T has
        /// its own instance.
        /// </summary>
        public static readonly Dictionary<TKey, T> Dictionary = [];
    }
}
