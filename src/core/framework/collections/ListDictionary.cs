using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Orvane.Collections;

/// <summary>
/// A multimap that keeps each key's values in insertion order. Removing a key's last value removes the key. Lists are stored and
/// returned by reference, not copied.
/// </summary>
public sealed class ListDictionary<TKey, TValue> : IDictionary<TKey, List<TValue>>
    where TKey : notnull
{
    private static readonly ListDictionary<TKey, TValue> SharedEmpty = [];

    private readonly Dictionary<TKey, List<TValue>> _dic = [];

    public int Count => _dic.Count;
    public bool IsReadOnly => false;
    public ICollection<TKey> Keys => _dic.Keys;
    public ICollection<List<TValue>> Values => _dic.Values;

    public List<TValue> this[TKey key]
    {
        get => _dic[key];
        set => _dic[key] = value;
    }

    /// <summary>A shared empty instance. Do not modify it.</summary>
    public static ListDictionary<TKey, TValue> Empty() => SharedEmpty;

    public static ListDictionary<TKey, TValue> EmptyIfNull(ListDictionary<TKey, TValue>? dictionary) => dictionary ?? SharedEmpty;

    public static void Add([NotNull] ref ListDictionary<TKey, TValue>? dictionary, TKey key, TValue value) =>
        (dictionary ??= []).Add(key, value);

    public static bool Remove(ref ListDictionary<TKey, TValue>? dictionary, TKey key) => dictionary?.Remove(key) == true;

    public static void Clear(ref ListDictionary<TKey, TValue>? dictionary)
    {
        if (dictionary == SharedEmpty)
            dictionary = null;
        else
            dictionary?.Clear();
    }

    public void Add(TKey key, TValue value)
    {
        if (!_dic.TryGetValue(key, out var values))
            _dic[key] = values = [];
        values.Add(value);
    }

    /// <summary>Stores the list itself under a new key.</summary>
    public void Add(TKey key, List<TValue> value) => _dic.Add(key, value);
    public void Add(KeyValuePair<TKey, List<TValue>> item) => _dic.Add(item.Key, item.Value);

    /// <summary>Removes all values equal to this one and returns their number.</summary>
    public int Remove(TKey key, TValue value)
    {
        if (!_dic.TryGetValue(key, out var values))
            return 0;
        var removed = values.RemoveAll(other => EqualityComparer<TValue>.Default.Equals(other, value));
        if (values.Count == 0)
            _dic.Remove(key);
        return removed;
    }

    public bool Remove(TKey key) => _dic.Remove(key);

    /// <summary>Removes the pair's values from the key's list. Returns true if any was removed.</summary>
    public bool Remove(KeyValuePair<TKey, List<TValue>> item) => item.Value.ToArray().Sum(value => Remove(item.Key, value)) > 0;

    public void Clear() => _dic.Clear();

    public bool ContainsKey(TKey key) => _dic.ContainsKey(key);

    /// <summary>Checks the key only; the pair's list is ignored.</summary>
    public bool Contains(KeyValuePair<TKey, List<TValue>> item) => _dic.ContainsKey(item.Key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out List<TValue> value) => _dic.TryGetValue(key, out value);

    public void CopyTo(KeyValuePair<TKey, List<TValue>>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, List<TValue>>>)_dic).CopyTo(array, arrayIndex);

    public IEnumerator<KeyValuePair<TKey, List<TValue>>> GetEnumerator() => _dic.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
