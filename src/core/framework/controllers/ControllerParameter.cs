using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tessel;

/// <summary>The arguments for opening a screen or popup. Subclasses add typed fields; untyped values are stored by name.</summary>
public class ControllerParameter : IDictionary<string, object?>
{
    public const float dontSetCameraDepth = -101;

    private readonly IDictionary<string, object?> _values;

    /// <summary>Draw order relative to other screens. <see cref="dontSetCameraDepth"/> keeps the template's value.</summary>
    public float cameraDepth = dontSetCameraDepth;

    /// <summary>
    /// Set this for what opens by itself, such as an error or a question after the start. It takes no press before the player has
    /// stopped clicking.
    /// </summary>
    public bool isUnasked;

    public ControllerParameter()
        : this(new Dictionary<string, object?>())
    {
    }

    /// <summary>Wraps the given dictionary without copying it.</summary>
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

    /// <summary>Returns the named value, or the type's default if it is missing.</summary>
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
