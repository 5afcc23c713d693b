/*
 * Fills a reward icon and a name label from one item, for each entry in AvailableItemListPopup.
 */
namespace Orvane.AreaSelects;

/// <summary>An item's icon above its name.</summary>
public sealed class AvailableItemIcon : Component
{
    private readonly RewardIcon _itemImage = null!;
    private readonly Text _itemName = null!;

    public void Set(Content item)
    {
        _itemImage.Set(item);
        _itemName.Content = item.displayName;
    }
}
