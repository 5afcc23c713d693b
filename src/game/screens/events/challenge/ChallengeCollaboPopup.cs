/*
 * Shows the partner's banner and notice, the player's points and the partner's rewards, all taken
 * from the challenge info of the parameter's chapter. Each row compares the same points with its
 * own threshold.
 */
using Orvane.Stages;

namespace Orvane.ChallengeCollaboPopups;

public sealed class ChallengeCollaboPopup : RootObject
{
    private readonly GameObject _contents = null!;
    private readonly Template _row = null!;
    private readonly Picture _banner = null!;
    private readonly Text _notice = null!;
    private readonly Text _points = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var challenge = ((QuestParameter)parameter!).Chapter!.ChallengeInfo!;
        var form = challenge.ChallengeForm!;
        UIHelper.SetSprite(_banner, form.CollaboRewardBanner);
        _notice.Content = form.CollaboNoticeMessage;
        _points.Content = $"いまの討伐ポイント {challenge.CurrentPoint}Pt";
        SetListContent(form.CollaboRewards, challenge.CurrentPoint);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// The rows keep the order of the form's array. The points are captured by the binding, since
    /// Fill passes it just a row and its reward.
    /// </summary>
    private void SetListContent(CollaboReward[] rewards, int points) =>
        ListHelper.Fill(_contents, _row, rewards, (ChallengeCollaboContent row, CollaboReward reward) => row.Set(points, reward));
}
