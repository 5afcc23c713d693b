using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tessel;

/// <summary>
/// What a screen or popup is opened with. Each has a class of its own with typed fields; loose values travel by their names.
/// </summary>
public class ControllerParameter : IDictionary<string, object?>
{
    public const float dontSetCameraDepth = -101;

    private readonly IDictionary<string, object?> _values;

    /// <summary>Where among the other screens this one is drawn; <see cref="dontSetCameraDepth"/> leaves that to its template.</summary>
    public float cameraDepth = dontSetCameraDepth;

    public ControllerParameter()
        : this(new Dictionary<string, object?>())
    {
    }

    /// <summary>Shares the given values, it does not copy them.</summary>
    public ControllerParameter(IDictionary<string, object?> values) => _values = values;

    public Action? BackKeyAction { get; set; }

    public ICollection<string> Keys => _values.Keys;
    public ICollection<object?> Values => _values.Values;
    public int Count => _values.Count;
    public bool IsReadOnly => _values.IsReadOnly;

    public object? this[string key]
    {
        get => _values[key];
        set => _values[key] = value;
    }

    /// <summary>The value of this name, or the type's default when there is none.</summary>
    public T? GetValue<T>(string key) => _values.TryGetValue(key, out var value) ? (T?)value : default;

    public void Add(string key, object? value) => _values.Add(key, value);
    public void Add(KeyValuePair<string, object?> item) => _values.Add(item);
    public bool ContainsKey(string key) => _values.ContainsKey(key);
    public bool Contains(KeyValuePair<string, object?> item) => _values.Contains(item);
    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value) => _values.TryGetValue(key, out value);
    public bool Remove(string key) => _values.Remove(key);
    public bool Remove(KeyValuePair<string, object?> item) => _values.Remove(item);
    public void Clear() => _values.Clear();
    public void CopyTo(KeyValuePair<string, object?>[] array, int arrayIndex) => _values.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => _values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
