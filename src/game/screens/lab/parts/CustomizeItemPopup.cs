/*
 * Rebuilds the whole icon list from the player's belongings whenever SetItemPages gets a tab
 * index, which picks a category from Tabs. WillAppear clears the description and lists tab 0.
 * Tapping an icon fills the description from that icon's own belonging and name.
 */
using Orvane.Labs;

namespace Orvane.CustomizeItemPopups;

/// <summary>The view of the parts box: the player's parts, best grade first, and the description of the tapped one.</summary>
public sealed class CustomizeItemPopup : RootObject
{
    /// <summary>What each tab lists; null is everything.</summary>
    private static readonly ShipEquipmentCategory?[] Tabs =
        [null, ShipEquipmentCategory.Life, ShipEquipmentCategory.Bomb, ShipEquipmentCategory.Money];

    private readonly GameObject _items = null!;
    private readonly GameObject _emptyNotice = null!;
    private readonly ItemInfo _itemInfo = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _itemInfo.Clear();
        SetItemPages(0);
        base.WillAppear(parameter, completion);
    }

    private void SetItemPages(int tab)
    {
        // The pattern does not match null, so tab 0 lets every part through, while tab 2 keeps
        // only Bomb parts. Equal grades go by equipment type, highest first, and then by ID.
        var items = GameData.Instance.CustomizeItems.Belongings
            .Where(item => Tabs[tab] is not { } category || item.Form!.EquipmentCategory == category)
            .OrderByDescending(item => item.Form!.Grade).ThenByDescending(item => item.Form!.EquipmentType).ThenBy(item => item.Id)
            .ToList();
        // The new icons would otherwise be added behind those of the previous tab.
        _items.DestroyChildren();
        foreach (var item in items)
            CustomizeItemIcon.Create(item, _items, showRequired: false, OnPressIcon);
        _emptyNotice.ActiveSelf = items.Count == 0;
        ListHelper.ScrollToStart(_items.Parent!);
    }

    private void OnPressIcon(BelongingIcon icon) =>
        _itemInfo.SetInfo(icon.Belonging!.Icon, icon.Name!.DisplayName, icon.Name.Description, RarityType.None);
}
