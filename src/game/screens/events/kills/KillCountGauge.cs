namespace Orvane.KillCountEvents;

/// <summary>One kill count with the bar towards its next reward.</summary>
public sealed class KillCountGauge : Component
{
    private readonly Text _count = null!;
    private readonly Text _nextBonusCount = null!;
    private readonly Picture _bonusFillBar = null!;
    private readonly Text _nextBonusFillCount = null!;
    private readonly RewardIcon _nextBonusIcon = null!;
    private readonly GameObject _secret = null!;
    private readonly Button _rewardBtn = null!;

    public void Set(KillCountEventForm form, KillCountType type, int count)
    {
        var goal = KillCountGoal.Find(form, type, count);
        _count.Content = $"{count}体";
        (_nextBonusCount.Content, _nextBonusFillCount.Content, _bonusFillBar.Fill) = goal switch
        {
            null when type == KillCountType.Personal => ("", $"{EventHelper.AllRewardsReached} {count}体撃破!", 1),
            null => (EventHelper.AllRewardsReached, "あと 0体", 1),
            { Reward.hide: true } => ("目指せ???体", "あと ???体", 1),
            _ => ($"目指せ{goal.Reward.count}体", $"あと {goal.Remaining}体", goal.Progress),
        };
        _secret.ActiveSelf = goal is { Reward.hide: true };
        _nextBonusIcon.Object.ActiveSelf = goal is { Reward.hide: false };
        if (_nextBonusIcon.Object.ActiveSelf)
            _nextBonusIcon.Set(goal!.Reward.GetContent());
        _rewardBtn.IsInteractable = true;
    }
}
