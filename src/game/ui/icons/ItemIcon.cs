/*
 * Fills an icon from an item and passes presses to the callbacks in _event; the count is a
 * separate step, which only the ConsumableItem overload of Create takes.
 */
namespace Orvane.Commons;

/// <summary>The list icon of a usable item. Its object is named after the item's type and id, such as "ApHealItem2".</summary>
public sealed class ItemIcon : UnitIcon
{
    private readonly Text _belongingCountText = null!;
    private UIEvent<ItemIcon> _event = UIEvent<ItemIcon>.Null;

    public Item Item { get; private set; } = null!;

    public static ItemIcon Create(Item item, GameObject? parent, UIEvent<ItemIcon>? uiEvent = null)
    {
        var icon = Create<ItemIcon>(parent, "ItemIconPrefab");
        icon.SetItem(item);
        icon._event = uiEvent ?? UIEvent<ItemIcon>.Null;
        icon._event.onCreate?.Invoke(icon);
        return icon;
    }

    public static ItemIcon Create(ConsumableItem item, GameObject? parent, bool showCount, UIEvent<ItemIcon>? uiEvent = null)
    {
        var icon = Create(item.form, parent, uiEvent);
        // The other overload has already raised onCreate, so that callback runs before the count
        // is written.
        if (showCount)
            icon.SetCount(item.Count);
        return icon;
    }

    public void SetItem(Item item)
    {
        Item = item;
        Object.Name = $"{item.itemType}{item.id}";
        // If the item's icon asset is null, the current sprite stays; the picture is disabled only
        // if that is null too.
        UIHelper.SetSprite(_icon, item.icon.Asset ?? _icon.Sprite);
    }

    public void SetCount(int count)
    {
        _belongingCountText.Content = GameText.Instance.GetRequiredCount(count);
        // Counts of 0 and 1 are shown too, unlike in BelongingIcon.
        _belongingCountText.IsEnabled = true;
    }

    protected override void RaisePress() => Raise(_event.onPress, this);
    protected override bool RaiseLongPress() => Raise(_event.onLongPress, this);
}
