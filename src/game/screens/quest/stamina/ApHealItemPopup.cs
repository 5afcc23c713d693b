/*
 * Builds the AP bar and one row per item type, with the count that the player holds. Pressing a
 * row asks for confirmation, and a yes runs the item's Use. The controller calls SetItems again as
 * a popup on top closes, so the counts stay current.
 */
namespace Orvane.ApHealItemPopups;

public sealed class ApHealItemPopup : RootObject
{
    private readonly GameObject _contents = null!;
    private readonly Template _row = null!;
    private readonly GameObject _stamina = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        StaminaBar.Create(_stamina);
        SetItems();
        base.WillAppear(parameter, completion);
    }

    public void SetItems() => ListHelper.Fill(
        _contents, _row, Enum.GetValues<ApHealItem.Type>().Select(type => Extend.Load(type)!),
        (ApItemContent row, ApHealItem item) => row.Set(item, GameData.Instance.apHealItems.GetCount(item.type), OnPressItem));

    private void OnPressItem(ApHealItem item) => CommonPopupController.Ask("確認", $"{item.displayName}を使用しますか？", "はい", item.Use);
}
