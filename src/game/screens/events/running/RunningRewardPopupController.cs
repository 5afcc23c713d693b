using Orvane.Stages;

namespace Orvane;

/// <summary>Lists the rewards of every level of the running quest. Takes a <see cref="RunningQuestParameter"/>.</summary>
public sealed class RunningRewardPopupController : PopupController
{
    public static string PrefabName => "RunningRewardPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var world = ((QuestParameter)parameter!).world!;
        EventHelper.AddToRequest(world);
        foreach (var area in world.Areas.OfType<RunningArea>())
            area.AddRewardsToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
