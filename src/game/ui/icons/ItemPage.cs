namespace Orvane.Commons;

/// <summary>A page of usable items with their counts.</summary>
public sealed class ItemPage : IconPage
{
    public static ItemPage Create(GameObject parent) => GlobalAssets.Instantiate<ItemPage>("ItemPagePrefab", parent);

    /// <summary>Creates the pages of an item list. An empty list gets one empty page.</summary>
    public static ItemPage[] Create(IEnumerable<ConsumableItem> items, GameObject parent, UIEvent<ItemIcon>? uiEvent) =>
        Paginate(items, () => Create(parent), (page, item) => page.AddItem(item, uiEvent));

    public ItemIcon AddItem(ConsumableItem item, UIEvent<ItemIcon>? uiEvent) => ItemIcon.Create(item, Object, showCount: true, uiEvent);
}
