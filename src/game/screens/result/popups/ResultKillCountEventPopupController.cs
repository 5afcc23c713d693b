/*
 * Supplies the kill-count popup with its parameter and assets. OnRequestAssets reads the reward
 * from the parameter, so it needs one, while OnWillAppear puts a sample in place of null.
 */
namespace Orvane;

/// <summary>Announces one reward of the kill-count event. Without a parameter it shows a sample.</summary>
public sealed class ResultKillCountEventPopupController : PopupController
{
    public static string PrefabName => "ResultKillCountEventPopup";

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var reward = ((ResultKillCountEventPopupParameter)parameter!).reward;
        ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // Assigned through the ref parameter, so the base class and the caller see the sample as
        // well. A given parameter is left as it is.
        parameter ??= new ResultKillCountEventPopupParameter
        {
            reward = new() { count = 9999, countType = KillCountType.Personal, type = ResourceType.PricedCoin, rewardValue = 100 },
        };
        base.OnWillAppear(ref parameter, completion);
    }
}
