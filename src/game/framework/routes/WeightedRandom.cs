namespace Orvane;

/// <summary>Picks items at random, with probability proportional to their weights.</summary>
public sealed class WeightedRandom<T>
{
    /// <summary>Cumulative weight up to and including each item.</summary>
    private readonly List<int> _maxKeys;
    private readonly List<T> _items;

    public WeightedRandom(int capacity = 0)
    {
        _maxKeys = new List<int>(capacity);
        _items = new List<T>(capacity);
    }

    public WeightedRandom(IReadOnlyDictionary<T, int> table)
        : this(table.Count)
    {
        foreach (var (item, weight) in table)
            Add(weight, item);
    }

    private int Total => _maxKeys[^1];

    /// <summary>Adds an item unless its weight is 0 or less. The same item may be added more than once.</summary>
    public void Add(int weight, T item)
    {
        if (weight <= 0)
            return;
        _maxKeys.Add((_maxKeys.Count == 0 ? 0 : Total) + weight);
        _items.Add(item);
    }

    /// <summary>Picks an item, consuming one random number.</summary>
    public T Select()
    {
        var index = _maxKeys.BinarySearch(Game.Current.Random.Next(Total) + 1);
        return _items[index < 0 ? ~index : index];
    }

    public float Probability(T item)
    {
        var weight = 0;
        for (var i = 0; i < _items.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(_items[i], item))
                weight += _maxKeys[i] - (i == 0 ? 0 : _maxKeys[i - 1]);
        }
        return weight / (float)Total;
    }
}
