/*
 * Asks the server about multiplayer before letting a quest go on: Run queues the check, then its
 * continuation either shows a notice and stops, or stores the room limit and runs the action.
 */
using Orvane.Battles;

namespace Orvane;

public static class MultiplayCheck
{
    /// <summary>Switches the quest to multiplayer and runs the action if the server has multiplayer enabled.</summary>
    public static void Run(QuestParameter quest, Action action)
    {
        quest.battleMode = BattleMode.Multi;
        CheckMultiResponse? reply = null;
        Net.Instance.AddRequest(new CheckMultiRequest(), response => reply = response).Next(() =>
        {
            if (reply is { IsEnabled: false })
            {
                DialogHelper.CreateDialog("休止", "現在、マルチプレイは休止中です。");
                return;
            }
            // With a null reply, the action still runs and MaxRoomCount keeps its earlier value.
            if (reply is not null)
                NetplayManager.Instance!.MaxRoomCount = reply.MaxRoomCount;
            action();
        });
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }
}
