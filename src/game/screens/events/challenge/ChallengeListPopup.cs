/*
 * Takes the points from the chapter and the rewards from the area, and binds both groups through
 * one ChallengeListContent, whose overloads of Set fit the two reward types.
 */
using Orvane.Stages;

namespace Orvane.ChallengeListPopups;

/// <summary>The repeating rewards above the fixed ones, each with the highest threshold first.</summary>
public sealed class ChallengeListPopup : RootObject
{
    private readonly EventRewardGroup _repeating = null!;
    private readonly EventRewardGroup _fixed = null!;
    private readonly Text _points = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var quest = (QuestParameter)parameter!;
        var points = quest.Chapter!.ChallengeInfo!.CurrentPoint;
        _points.Content = $"{points}Pt";
        SetListContent((ChallengeArea)quest.Area!, points);
        base.WillAppear(parameter, completion);
    }

    private void SetListContent(ChallengeArea area, int points)
    {
        var content = new ChallengeListContent(area, points);
        // Without repeating rewards the whole group is hidden, including its heading.
        _repeating.Object.ActiveSelf = area.RepeatRewards.Length > 0;
        // Reversing puts the highest threshold first as long as the area lists its rewards in
        // ascending order. Enumerable.Reverse leaves the area's array unchanged.
        _repeating.SetRewards(Enumerable.Reverse(area.RepeatRewards), content.Set);
        _fixed.SetRewards(Enumerable.Reverse(area.Rewards), content.Set);
    }
}
