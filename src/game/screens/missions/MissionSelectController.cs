/*
 * Adds both of MissionData's mission lists to the asset request before the base class handles it,
 * and reports completion at once when a popup above this one is about to close.
 */
namespace Orvane;

/// <summary>The mission list popup. Takes a <see cref="MissionSelectParameter"/>.</summary>
public sealed class MissionSelectController : PopupController
{
    public static string PrefabName => "MissionSelect";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        MissionData.Instance.Missions.AddAssetToRequest();
        MissionData.Instance.LimitedMissions.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion) => completion(ControllerTransitionStatus.Completed);
}
