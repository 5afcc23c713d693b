/*
 * Looks up the player's goal once, then binds both kinds of reward rows and marks those the goal
 * points at as next.
 */
using Orvane.Stages;

namespace Orvane.ChallengeListPopups;

/// <summary>Fills the rows of a challenge's reward list for a player with these points.</summary>
public sealed class ChallengeListContent(ChallengeArea area, int points)
{
    private const string NamePrefix = "報酬 : ";

    private readonly ChallengeGoal? _goal = ChallengeGoal.Find(area, points);

    public void Set(EventRewardRow row, ChallengeReward reward)
    {
        var content = ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue);
        row.Set(content, $"討伐   {reward.point}pt", isEarned: points >= reward.point, NamePrefix);
        // Without a goal the right side is null, so no fixed reward is highlighted.
        if (reward == _goal?.Fixed)
            row.Highlight(isNext: true);
    }

    public void Set(EventRewardRow row, ChallengeRepeatReward reward)
    {
        row.Set(ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue), reward.title, namePrefix: NamePrefix);
        // A repeating reward is highlighted from its beginPoint on and is not marked as earned,
        // but it gets the next icon only if it is the goal's.
        if (points >= reward.beginPoint)
            row.Highlight(isNext: reward == _goal?.Repeating);
    }
}
