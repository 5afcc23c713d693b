/*
 * Shows the area's last boss together with the cats and items that can be won. The cats come from
 * the area's rewards and go to an EventRewardGroup, while the items come from the chapter and fill
 * a list of icons.
 */
using Orvane.AreaSelects;
using Orvane.Stages;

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
        CreateUnitPanel(quest.AdventArea);
        CreateItemPanel(quest.Chapter!.Form!);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// The icons follow the order of the three parts: evolutive items, customize items, special
    /// quest items. A customize item is given by its grade, so any part of that grade represents
    /// it. The last argument of GetContent, where the challenge list passes a reward's value, is 0
    /// here.
    /// </summary>
    private static Content[] ItemsOf(ChapterForm chapter) =>
    [
        .. ChapterReward.FindChapterReward(RewardType.EvolutiveItem, chapter).EvolutiveItems
            .Select(item => ContentManager.GetContent(ResourceType.EvolutiveItem, item.Id, 0)),
        .. ChapterReward.FindChapterReward(RewardType.CustomizeItem, chapter).CustomizeItems
            .Select(item => ContentManager.GetAnyPart(item.Grade)),
        .. ChapterReward.FindChapterReward(RewardType.SpecialQuestItem, chapter).SpecialQuestItemRewards
            .Select(item => ContentManager.GetContent(ResourceType.SpecialQuestItem, (int)item.Type, 0)),
    ];

    private void CreateUnitPanel(AdventArea area) =>
        _unitList.SetUnits(area.AdventRewards.Select(reward => new Party(reward.PartyId)), showsBonus: false);

    private void CreateItemPanel(ChapterForm chapter) =>
        ListHelper.Fill(_itemList, _itemIcon, ItemsOf(chapter), (AvailableItemIcon icon, Content item) => icon.Set(item));
}
