namespace Orvane;

/// <summary>Picks items at random, with probability proportional to their weights.</summary>
public sealed class WeightedRandom<T>
{
    /// <summary>Cumulative weight up to and including each item.</summary>
    private readonly List<int> mMaxKeys;
    private readonly List<T> mItems;

    public WeightedRandom(int capacity = 0)
    {
        mMaxKeys = new List<int>(capacity);
        mItems = new List<T>(capacity);
    }

    public WeightedRandom(IReadOnlyDictionary<T, int> table)
        : this(table.Count)
    {
        foreach (var (item, weight) in table)
            Add(weight, item);
    }

    private int Total => mMaxKeys[^1];

    /// <summary>Adds an item unless its weight is 0 or less. The same item may be added more than once.</summary>
    public void Add(int weight, T item)
    {
        if (weight <= 0)
            return;
        mMaxKeys.Add((mMaxKeys.Count == 0 ? 0 : Total) + weight);
        mItems.Add(item);
    }

    /// <summary>Picks an item, consuming one random number.</summary>
    public T Select()
    {
        var index = mMaxKeys.BinarySearch(Game.Current.Random.Next(Total) + 1);
        return mItems[index < 0 ? ~index : index];
    }

    public float Probability(T item)
    {
        var weight = 0;
        for (var i = 0; i < mItems.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(mItems[i], item))
                weight += mMaxKeys[i] - (i == 0 ? 0 : mMaxKeys[i - 1]);
        }
        return weight / (float)Total;
    }
}
