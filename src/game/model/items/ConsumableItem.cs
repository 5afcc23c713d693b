using Orvane.Belongings;

namespace Orvane;

/// <summary>A usable item and its count: one row of the item box.</summary>
public sealed class ConsumableItem(Item form, int count) : ICountAccessible, IIconAccessible, INameAccessible
{
    public Item form = form;

    public int Count { get; set; } = count;
    public int BelongingCount => Count;
    public Sprite? Icon => form.icon.Asset;
    public string DisplayName => form.displayName;
    public string Description => form.description;
}
