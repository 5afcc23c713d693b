using Orvane.Collections;

namespace Orvane;

/// <summary>What a battle has yielded, in the order in which it was gained.</summary>
public class Reward
{
    private readonly ListDictionary<RewardType, object?> _items = [];
    private readonly List<Chapter> _chapters = [];

    /// <summary>A diamond bonus is a null entry under its type.</summary>
    public ListDictionary<RewardType, object?> Items => _items;

    /// <summary>The chapters that were unlocked.</summary>
    public IReadOnlyList<Chapter> Chapters => _chapters;
    public int NormalCoin { get; set; }
    public int DuvereCoin { get; set; }

    public void Add(params Chapter[] chapters) => _chapters.AddRange(chapters);

    public void Add(RewardType type, object? item) => _items.Add(type, item);

    public T[] GetObjects<T>(RewardType type) => _items.TryGetValue(type, out var items) ? [.. items.OfType<T>()] : [];

    public virtual void Clear()
    {
        _items.Clear();
        _chapters.Clear();
    }

    internal void AddPresent(ResourceType type, int id, int amount, string description) =>
        Add(RewardType.Present, new Present { formType = type, formId = id, amount = amount, description = description });
}
