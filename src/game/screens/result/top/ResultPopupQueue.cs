/*
 * Turns the result into a sequence of actions, which ResultTop runs one at a time. Create is an
 * iterator: it evaluates a condition when the consumer asks for the next action, so a check runs
 * after the popup before it has closed. The order of the yields is the order on screen. Open wraps
 * the creation of a popup in a delegate, and OpenReward packs a plain reward into a parameter for
 * it.
 */
using System.Globalization;
using Orvane.Stages;

namespace Orvane.ResultTops;

/// <summary>Lists the popups that announce a result's special rewards. Each of them notifies the screen when it closes.</summary>
internal static class ResultPopupQueue
{
    /// <summary>One action per popup, which opens it, in the order in which they are shown.</summary>
    public static IEnumerable<Action> Create(BattleParameter parameter, ResultData result)
    {
        if (ResultBonusPopupController.CanCreate)
            yield return Open<ResultBonusPopupController>(parameter);
        if (ResultTreasurePopupController.CanCreate)
            yield return Open<ResultTreasurePopupController>(parameter);
        if (ResultShipPopupController.CanCreate)
            yield return Open<ResultShipPopupController>(parameter);

        if (parameter.Chapter!.Type == QuestType.Challenge)
            yield return Open<ResultChallengePopupController>(parameter);
        foreach (var reward in result.ChallengeRewards)
            yield return OpenReward(reward.type, reward.rewardId, reward.rewardValue, $"討伐ポイント報酬 {reward.point}pt");
        foreach (var reward in result.ChallengeRepeatRewards)
            yield return OpenReward(reward.type, reward.rewardId, reward.rewardValue, $"討伐ポイント報酬 {reward.perPoint}pt毎");

        // Star and best-time rewards belong to chapters in a running area; another kind of parent
        // stage skips both.
        if (parameter.Chapter.Form!.ParentStage is RunningArea area)
        {
            foreach (var star in result.RunningRewards)
            {
                var text = BattleReward.GetRunningDescription(area, star.starCount);
                yield return OpenReward(star.type, star.rewardId, star.rewardValue, text);
            }
            // A best-time reward with a clear time of 0 is passed over, as is a missing one.
            if (result.RunningBestTimeReward is { clearTime: > 0 } best)
            {
                // The invariant culture keeps the device's language settings out of the number
                // format.
                var text = string.Create(CultureInfo.InvariantCulture, $"Lv.{area.Lv} 合計クリアタイム{best.clearTime}秒達成");
                yield return OpenReward(best.type, best.rewardId, best.rewardValue, text);
            }
        }

        foreach (var reward in result.KillCountEventRewards)
            yield return Open<ResultKillCountEventPopupController>(new ResultKillCountEventPopupParameter { reward = reward });
    }

    public static Action OpenReward(ResourceType type, int id, int amount, string text) => Open<ResultRewardPopupController>(
        new ResultRewardPopupParameter { reward = new RewardData { type = type, rewardId = id, rewardValue = amount }, text = text });

    /// <summary>
    /// Returns the action without opening anything; the popup is created when the action is
    /// invoked.
    /// </summary>
    public static Action Open<T>(ControllerParameter parameter)
        where T : PopupController => () => PopupController.Create<T>(parameter);
}
