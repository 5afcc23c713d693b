/*
 * Builds the bonus panels for the chapter just played: the first-completion coin, the star bonuses
 * and, once the parent area is complete, the area bonus, reduced to those that the chapter offers.
 */
namespace Orvane.ResultBonusPopups;

public sealed class ResultBonusPopup : RootObject
{
    private static readonly RewardType[] RewardTypes = [RewardType.FirstCompletedCoin, .. BattleReward.StarBonuses];

    private readonly GameObject _scrollContent = null!;
    private readonly Template _panelTemplate = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var chapter = ((BattleParameter)parameter!).Chapter!;
        // A copy for this showing, as the area bonus must not get into the shared list.
        List<RewardType> types = [.. RewardTypes];
        if (chapter.ParentAreaIsCompleted(chapter.Form))
            types.Add(RewardType.StageCompletedCoin);
        var offered = types.Where(type => ChapterReward.Contains(type, chapter.Form));
        ListHelper.Fill(_scrollContent, _panelTemplate, offered, (BonusPanel panel, RewardType type) => panel.Set(type, chapter));
        base.WillAppear(parameter, completion);
    }
}
