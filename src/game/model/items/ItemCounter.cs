namespace Orvane;

/// <summary>The player's counts for all items of one <see cref="ItemType"/>.</summary>
public abstract class ItemCounter
{
    public abstract int GetCount(int id);
    public abstract void Spend(int id, int count);
    public abstract void Add(int id, int count);
}

/// <inheritdoc/>
public sealed class ItemCounter<T> : ItemCounter
    where T : struct, Enum
{
    private readonly Dictionary<T, int> _counts = [];

    public int GetCount(T type) => _counts.GetValueOrDefault(type);

    /// <summary>Subtracts the count; does nothing if the player has too few.</summary>
    public void Spend(T type, int count)
    {
        if (_counts.TryGetValue(type, out var held) && held >= count)
            _counts[type] = held - count;
    }

    /// <summary>Whether the count can be added without exceeding the cap.</summary>
    public bool Receivable(T type, int count) => Item.Fits(GetCount(type), count);

    /// <summary>Adds the count; does nothing if that would exceed the cap.</summary>
    public void Add(T type, int count)
    {
        if (Receivable(type, count))
            _counts[type] = GetCount(type) + count;
    }

    public void Set(IReadOnlyDictionary<T, int> counts)
    {
        _counts.Clear();
        foreach (var (type, count) in counts)
            _counts[type] = count;
    }

    /// <summary>The items that the player has at least one of, in enum order.</summary>
    public Dictionary<T, int> GetHas() => Enum.GetValues<T>().Where(type => GetCount(type) > 0).ToDictionary(type => type, GetCount);

    public override int GetCount(int id) => GetCount(ToType(id));
    public override void Spend(int id, int count) => Spend(ToType(id), count);
    public override void Add(int id, int count) => Add(ToType(id), count);

    private static T ToType(int id) => (T)Enum.ToObject(typeof(T), id);
}
