using Orvane.Stages;

namespace Orvane;

/// <summary>The next reward of a challenge: either a fixed or a repeating one.</summary>
public sealed record ChallengeGoal(int Point, ChallengeReward? Fixed, ChallengeRepeatReward? Repeating)
{
    /// <summary>The reward with the lowest threshold above the points, or null if there is none. A tie goes to the fixed reward.</summary>
    public static ChallengeGoal? Find(ChallengeArea area, int points)
    {
        var next = BattleReward.GetNextReward(area.Rewards, points);
        var repeating = BattleReward.GetNextRepeatReward(area.RepeatRewards, points);
        if (repeating?.GetNextPoint(points) is { } point && point < (next?.point ?? int.MaxValue))
            return new ChallengeGoal(point, null, repeating);
        return next is null ? null : new ChallengeGoal(next.point, next, null);
    }

    public Content GetContent() => Fixed is { } reward
        ? ContentManager.GetContent(reward.type, reward.rewardId, 0)
        : ContentManager.GetContent(Repeating!.type, Repeating.rewardId, 0);
}
