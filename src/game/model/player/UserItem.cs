namespace Orvane;

/// <summary>An item that a battle brought, as the server is told of it.</summary>
public sealed class UserItem(ItemType itemType, Item item)
{
    public int ItemId { get; } = item.id;
    public ItemType ItemType { get; } = itemType;
    public int Count { get; } = 1;

    public Dictionary<string, object> CreateParameter() => new() { ["item_type"] = (int)ItemType, ["item_id"] = ItemId, ["cnt"] = Count };
}
