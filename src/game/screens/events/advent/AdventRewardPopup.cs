using Orvane.AreaSelects;

namespace Orvane.AdventRewardPopups;

public sealed class AdventRewardPopup : RootObject
{
    private readonly GameObject _guest = null!;
    private readonly EventRewardGroup _unitList = null!;
    private readonly GameObject _itemList = null!;
    private readonly Template _itemIcon = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var quest = (AdventQuestParameter)parameter!;
        EnemyHelper.CreateFlipbook(_guest, quest.AdventArea!.LastBoss);
        _unitList.SetUnits(quest.AdventArea.AdventRewards.Select(reward => new Party(reward.PartyId)), showsBonus: false);
        ListHelper.Fill(_itemList, _itemIcon, ItemsOf(quest.Chapter!.Form!), (AvailableItemIcon icon, Content item) => icon.Set(item));
        base.WillAppear(parameter, completion);
    }

    private static Content[] ItemsOf(ChapterForm chapter) =>
    [
        .. ChapterReward.FindChapterReward(RewardType.EvolutiveItem, chapter).EvolutiveItems
            .Select(item => ContentManager.GetContent(ResourceType.EvolutiveItem, item.Id, 0)),
        .. ChapterReward.FindChapterReward(RewardType.CustomizeItem, chapter).CustomizeItems
            .Select(item => CustomizeItemForm.Load(ShipEquipmentType.Life, item.Grade)!)
            .Select(part => ContentManager.GetContent(ResourceType.CustomizeItem, part.id, 0)),
        .. ChapterReward.FindChapterReward(RewardType.SpecialQuestItem, chapter).SpecialQuestItemRewards
            .Select(item => ContentManager.GetContent(ResourceType.SpecialQuestItem, (int)item.Type, 0)),
    ];
}
