namespace Orvane.KillCountEventRewardPopups;

/// <summary>Fills a reward group with the rewards of one threshold. A hidden threshold shows neither its count nor its rewards.</summary>
public static class KillCountEventRewardPanel
{
    public static void Set(EventRewardGroup group, List<KillCountEventReward> rewards, int count)
    {
        var first = rewards[0];
        group.Heading = first.hide ? "???体 撃破" : $"{first.count}体 撃破";
        group.SetRewards(rewards, (row, reward) => row.Set(reward.hide ? null : reward.GetContent(), isEarned: count >= reward.count));
        if (first.hide)
            group.Fade();
    }
}
