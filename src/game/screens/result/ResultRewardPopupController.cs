/*
 * Requests the assets of the reward that the parameter carries, ahead of the base class's own
 * request. A parameter is required, as its reward is read without a null check.
 */
namespace Orvane;

/// <summary>Announces one reward.</summary>
public sealed class ResultRewardPopupController : PopupController
{
    public static string PrefabName => "ResultRewardPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var reward = ((ResultRewardPopupParameter)parameter!).reward;
        ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
