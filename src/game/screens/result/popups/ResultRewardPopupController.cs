/*
 * Prepares the reward popup that ResultPopupQueue opens: it requests the reward's assets, and
 * fills in a sample when no parameter is given.
 */
namespace Orvane;

/// <summary>Announces one reward. Without a parameter it shows a sample.</summary>
public sealed class ResultRewardPopupController : PopupController
{
    public static string PrefabName => "ResultRewardPopup";

    public override bool IsTappedThrough => true;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // The sample of 100 diamonds goes back through the ref parameter, so the caller sees it
        // too.
        parameter ??= new ResultRewardPopupParameter
        {
            reward = new() { type = ResourceType.PricedCoin, rewardValue = 100 },
            text = "クエスト報酬",
        };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var reward = ((ResultRewardPopupParameter)parameter!).reward;
        ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
