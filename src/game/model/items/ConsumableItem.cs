using Orvane.Belongings;

namespace Orvane;

/// <summary>So many of an item that the player can use: a line of the item box.</summary>
public sealed class ConsumableItem(Item form, int count) : ICountAccessible, IIconAccessible, INameAccessible
{
    public Item form = form;

    public int Count { get; set; } = count;
    public int BelongingCount => Count;
    public Sprite? Icon => form.icon.Asset;
    public string DisplayName => form.displayName;
    public string Description => form.description;
}
