namespace Orvane.ItemSelectPopups;

/// <summary>The view of the item box: the pages of usable items, followed by those of the materials.</summary>
public sealed class ItemSelectPopup : RootObject
{
    private readonly GameObject _itemPages = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Text _pageTitle = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly GameObject _selectBtn = null!;
    private readonly ItemInfo _itemInfo = null!;

    private int _itemPageCount;
    private ItemIcon? _selectedItemIcon;
    private BelongingIcon? _selectedBelongingIcon;

    private static GameData Data => GameData.Instance;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        Refresh();
        base.WillAppear(parameter, completion);
    }

    /// <summary>Rebuilds both lists from the current counts and clears the choice.</summary>
    public void Refresh()
    {
        _itemPages.DestroyChildren();
        (_selectedItemIcon, _selectedBelongingIcon) = (null, null);
        _selectBtn.ActiveSelf = false;
        _itemInfo.Clear();
        SetItemPages();
        SetEvolutiveItemPages();
        _scrollPage.Resize();
        OnWillChangeScrollPage();
    }

    private static ConsumableItem[] Consumables() =>
    [
        .. Data.GetHasSpecialQuestItems().Select(held => new ConsumableItem(Extend.Load(held.Key)!, held.Value)),
        .. Data.GetHasLimitOvers().Select(held => new ConsumableItem(Extend.Load(held.Key)!, held.Value)),
        .. Data.getHasGachaTickets().Select(held => new ConsumableItem(Extend.Load(held.Key)!, held.Value)),
        .. Data.apHealItems.GetHas().Select(held => new ConsumableItem(Extend.Load(held.Key)!, held.Value)),
    ];

    private void SetItemPages() =>
        _itemPageCount = ItemPage.Create(Consumables(), _itemPages, new UIEvent<ItemIcon> { onPress = OnPressItemIcon }).Length;

    private void SetEvolutiveItemPages() => EvolutiveItemPage.Create(
        Data.EvolutiveItems.Belongings.OrderByDescending(item => item.Id), _itemPages,
        new UIEvent<BelongingIcon> { onPress = OnPressEvolutiveItemIcon });

    private void Select(ItemIcon? item = null, BelongingIcon? material = null)
    {
        _selectedItemIcon?.Selected = false;
        _selectedBelongingIcon?.Selected = false;
        (_selectedItemIcon, _selectedBelongingIcon) = (item, material);
        item?.Selected = true;
        material?.Selected = true;
        _selectBtn.ActiveSelf = true;
    }

    private void OnWillChangeScrollPage()
    {
        _pageTitle.Content = _scrollPage.Page < _itemPageCount ? "どうぐ" : "進化の材料";
        _emptyNotice.ActiveSelf = _itemPages.Children.ElementAtOrDefault(_scrollPage.Page)?.Children.Count == 0;
    }

    private void OnPressItemIcon(ItemIcon icon)
    {
        Select(icon);
        _itemInfo.SetInfo(icon.Item.icon.Asset, icon.Item.displayName, icon.Item.description, icon.Item.rarity);
    }

    private void OnPressEvolutiveItemIcon(BelongingIcon icon)
    {
        Select(material: icon);
        var material = (EvolutiveItemForm)icon.Form!;
        _itemInfo.SetInfo(material.icon.Asset, material.displayName, material.description, material.rarity);
    }

    /// <summary>Materials are spent by evolving a unit, so they lead to the unit picker.</summary>
    private void OnPressUseItemButton()
    {
        if (_selectedItemIcon is { } icon)
            icon.Item.Use();
        else
            PartySelectController.Show();
    }
}
