namespace Orvane.Belongings;

/// <summary>
/// Values keyed by id, in insertion order. Adding an existing id replaces its value and moves it to the end. The lookup table and
/// the array are cached until the next change.
/// </summary>
public abstract class BaseBelongings<T>
    where T : class
{
    protected readonly List<int> _ids = [];
    protected readonly List<T> _values = [];

    [NotSaved]
    protected Dictionary<int, T>? _hash;

    [NotSaved]
    protected T[]? _array;

    public int Count => _ids.Count;

    public T this[int index] => _values[index];

    public virtual T[] Belongings => _array ??= [.. _values];

    public IReadOnlyDictionary<int, T> Hash => ById;

    private Dictionary<int, T> ById
    {
        get
        {
            if (_hash is not null)
                return _hash;
            _hash = new Dictionary<int, T>(_ids.Count);
            for (var i = 0; i < _ids.Count; i++)
                _hash[_ids[i]] = _values[i];
            return _hash;
        }
    }

    public virtual void Add(int id, T value)
    {
        Remove(id);
        _ids.Add(id);
        _values.Add(value);
        Initialize();
    }

    public T? Find(int id) => ById.GetValueOrDefault(id);

    public T? Find(Predicate<T> match) => _values.Find(match);

    public void Remove(int id)
    {
        var index = _ids.IndexOf(id);
        if (index < 0)
            return;
        _ids.RemoveAt(index);
        _values.RemoveAt(index);
        Initialize();
    }

    public void Clear()
    {
        _ids.Clear();
        _values.Clear();
        Initialize();
    }

    public bool Contains(int id) => ById.ContainsKey(id);

    public bool ContainsAll(IEnumerable<int> ids) => ids.All(Contains);

    /// <summary>Clears the cached views. Called after every change.</summary>
    public virtual void Initialize()
    {
        _hash = null;
        _array = null;
    }
}
