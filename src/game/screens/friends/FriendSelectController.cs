namespace Orvane;

/// <summary>The lists of followed players and followers.</summary>
public sealed class FriendSelectController : MenuEntryController
{
    public static string PrefabName => "FriendSelect";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Followers.AddAssetToRequest(Asset.DependencyMode.None);
        GameData.Instance.Followings.AddAssetToRequest(Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }
}
