namespace Orvane;

/// <summary>An item won in a battle, as reported to the server.</summary>
public sealed class UserItem(ItemType itemType, Item item)
{
    public int ItemId { get; } = item.id;
    public ItemType ItemType { get; } = itemType;
    public int Count { get; } = 1;

    public Dictionary<string, object> CreateParameter() => new() { ["item_type"] = (int)ItemType, ["item_id"] = ItemId, ["cnt"] = Count };
}
