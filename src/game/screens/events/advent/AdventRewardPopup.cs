namespace Orvane.AdventRewardPopups;

public sealed class AdventRewardPopup : RootObject
{
    private readonly EventRewardGroup _unitList = null!;
    private readonly EventRewardGroup _itemList = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var quest = (AdventQuestParameter)parameter!;
        _unitList.SetUnits(quest.AdventArea!.AdventRewards.Select(reward => new Party(reward.PartyId)), showsBonus: false);
        _itemList.SetRewards(ItemsOf(quest.Chapter!.Form!), (row, item) => row.Set(item));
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
