/*
 * Fills one row of the bonus list and switches on exactly one of its three markers, from the
 * battle's result and the chapter's star count.
 */
namespace Orvane.ResultBonusPopups;

/// <summary>One diamond bonus: earned in this battle, received before, or not earned yet.</summary>
public sealed class BonusPanel : Component
{
    private readonly Text _bonusTitleText = null!;
    private readonly Text _bonusContentText = null!;
    private readonly GameObject _getIcon = null!;
    private readonly GameObject _gotCover = null!;
    private readonly GameObject _yetCover = null!;

    public void Set(RewardType type, Chapter chapter)
    {
        _bonusTitleText.Content = Consts.PricedCoinRewardTitle[type];
        _bonusContentText.Content = $"[ダイヤ x{ChapterReward.GetComplatedCoin(type, chapter.Form)}]を獲得";
        var isGained = ResultData.Instance.GetBonusObjects(type).Length > 0;
        // With 2 stars the first two star bonuses are skipped, so a third counts as missing. A
        // type outside StarBonuses is not missing here, and shows as received unless it was just
        // gained.
        var isMissing = BattleReward.StarBonuses.Skip(chapter.StarCount).Contains(type);
        _getIcon.ActiveSelf = isGained;
        _yetCover.ActiveSelf = !isGained && isMissing;
        _gotCover.ActiveSelf = !isGained && !isMissing;
    }
}
