/*
 * Fills one row of the item list and hands a press back to the list through a callback, so the row
 * itself uses up nothing.
 */
namespace Orvane.ApHealItemPopups;

/// <summary>The row of one item that restores AP.</summary>
public sealed class ApItemContent : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _count = null!;
    private readonly Text _name = null!;
    private readonly Text _description = null!;
    private readonly Button _consumeBtn = null!;

    public void Set(ApHealItem item, int count, Action<ApHealItem> onPress)
    {
        _icon.Sprite = item.icon.Asset;
        _count.Content = GameText.Instance.GetRequiredCount(count);
        _name.Content = item.displayName;
        _description.Content = item.description;
        // An item with a count of 0 keeps its row but cannot be pressed.
        _consumeBtn.IsInteractable = count > 0;
        _consumeBtn.Press.Add(() => onPress(item));
    }
}
