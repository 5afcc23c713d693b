namespace Orvane;

/// <summary>The component of growth/item_info: the picture, name, description and rarity of the chosen item.</summary>
public sealed class ItemInfo : Component
{
    private readonly GameObject _details = null!;
    private readonly GameObject _hint = null!;
    private readonly Picture _itemIcon = null!;
    private readonly Text _itemName = null!;
    private readonly Text _itemDescription = null!;
    private readonly Picture _stars = null!;

    public void SetInfo(Sprite? icon, string name, string description, RarityType rarity)
    {
        (_details.ActiveSelf, _hint.ActiveSelf) = (true, false);
        UIHelper.SetSprite(_itemIcon, icon);
        _itemName.Content = name;
        _itemDescription.Content = description;
        _stars.Object.ActiveSelf = rarity != RarityType.None;
        if (rarity != RarityType.None)
            UIHelper.SetSmallRarityStars(_stars, rarity);
    }

    /// <summary>Shows the hint to choose an item.</summary>
    public void Clear() => (_details.ActiveSelf, _hint.ActiveSelf) = (false, true);
}
