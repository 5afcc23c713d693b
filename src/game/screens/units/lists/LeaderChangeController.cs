namespace Orvane;

/// <summary>The screen on which the player chooses the leader, the cat that other players see and borrow.</summary>
public sealed class LeaderChangeController : PopupController
{
    public static string PrefabName => "LeaderChange";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.AddAssetToRequest(Asset.DependencyMode.WithChild);
        GameData.Instance.Parties.AddLeaderToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}
