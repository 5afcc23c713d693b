using Orvane.Stages;

namespace Orvane.ChallengeListPopups;

/// <summary>The repeating rewards above the fixed ones, each with the highest threshold first.</summary>
public sealed class ChallengeListPopup : RootObject
{
    private const string NamePrefix = "報酬 : ";

    private readonly EventRewardGroup _repeating = null!;
    private readonly EventRewardGroup _fixed = null!;
    private readonly Text _points = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var quest = (QuestParameter)parameter!;
        var (area, points) = ((ChallengeArea)quest.Area!, quest.Chapter!.ChallengeInfo!.CurrentPoint);
        var goal = ChallengeGoal.Find(area, points);
        _points.Content = $"{points}Pt";
        _repeating.Object.ActiveSelf = area.RepeatRewards.Length > 0;
        _repeating.SetRewards(Enumerable.Reverse(area.RepeatRewards), (row, reward) =>
        {
            row.Set(ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue), reward.title, namePrefix: NamePrefix);
            if (points >= reward.beginPoint)
                row.Highlight(isNext: reward == goal?.Repeating);
        });
        _fixed.SetRewards(Enumerable.Reverse(area.Rewards), (row, reward) =>
        {
            var content = ContentManager.GetContent(reward.type, reward.rewardId, reward.rewardValue);
            row.Set(content, $"討伐   {reward.point}pt", isEarned: points >= reward.point, NamePrefix);
            if (reward == goal?.Fixed)
                row.Highlight(isNext: true);
        });
        base.WillAppear(parameter, completion);
    }
}
